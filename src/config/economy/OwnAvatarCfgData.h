#pragma once
#include <string>
#include <vector>

#include "config/ICfgData.h"

/// A portrait of players.
class AvatarInfo : public Object {
 public:
  /// What a player needs to wear the portrait. `Timed` ones are offered from a day on.
  enum Kind { Free = 1, Flag = 2, ForSale = 3, ForVips = 4, Timed = 5 };

  std::string id;
  int type = 0;  // a `Kind`; frames have kinds of their own
  int ord = 0;
  std::string priceType;
  int priceVal = 0;
  int64_t startAt = 0;  // when it is offered, in seconds since 1970 by the game's clock
};
/// A frame around a portrait.
class AvatarBoxInfo : public AvatarInfo {
 public:
  enum Kind { Free = 1, ForSale = 2, ForVips = 3, Timed = 4 };

  std::string particle;
};

/// The portraits and frames that players can own. Those that are offered from a day on are not open before.
class OwnAvatarCfgData : public ICfgData {
 public:
  static inline const std::string DefaultAvatarBox = "1001";

  void LoadConfig() override;

  // ---- portraits
  const std::vector<Ref<AvatarInfo>>& GetAllAvatarInfo() const { return _avatars; }
  /// In the order in which they are shown, without those that are not open.
  std::vector<Ref<AvatarInfo>> GetAllAvatarInfo(int avatarType) const;
  /// None when there is no such portrait.
  Ref<AvatarInfo> GetAvatarInfo(const std::string& id) const;
  bool IsOpen(const std::string& id) const;

  // ---- frames
  /// In the order of the file, without those that are not open.
  std::vector<Ref<AvatarBoxInfo>> GetAllAvatarBoxInfo() const;
  /// In the order in which they are shown, without those that are not open.
  std::vector<Ref<AvatarBoxInfo>> GetAllBoxInfo(int avatarBoxType) const;
  /// None when there is no such frame.
  Ref<AvatarBoxInfo> GetAvatarBoxInfo(const std::string& id) const;
  bool IsBoxOpen(const std::string& id) const;

 private:
  std::vector<Ref<AvatarInfo>> _avatars;
  std::vector<Ref<AvatarBoxInfo>> _boxes;
};
