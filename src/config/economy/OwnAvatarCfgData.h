#pragma once
#include <string>
#include <vector>

#include "config/ICfgData.h"
#include "engine/text/DateTime.h"

/// A portrait of players.
class AvatarInfo : public Object {
 public:
  std::string id;
  int type = 0;
  int ord = 0;
  std::string priceType;
  int priceVal = 0;
  DateTime startAt;  // when it is offered, in the game's zone
};
/// A frame around a portrait.
class AvatarBoxInfo : public AvatarInfo {
 public:
  std::string particle;
};

/// The portraits and frames that players can own. Those of one type are offered from a day on: they are not open
/// before.
class OwnAvatarCfgData : public ICfgData {
 public:
  static inline const std::string DefaultAvatarBox = "1001";

  void LoadConfig() override;

  // ---- portraits; type 5 has to be open
  const std::vector<Ref<AvatarInfo>>& GetAllAvatarInfo() const { return _avatars; }
  /// In the order in which they are shown, without those that are not open.
  std::vector<Ref<AvatarInfo>> GetAllAvatarInfo(int avatarType) const;
  /// None when there is no such portrait.
  Ref<AvatarInfo> GetAvatarInfo(const std::string& id) const;
  bool IsOpen(const std::string& id) const;

  // ---- frames; type 4 has to be open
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
