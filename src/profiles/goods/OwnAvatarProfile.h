#pragma once
#include <string>
#include <vector>

#include "server/player/JsonProfile.h"

/// The portraits and frames that the player may wear. "Box" is a frame.
class OwnAvatarProfile : public JsonProfile {
 public:
  static constexpr const char* ReplyKey = "OwnAvatar";

  /// 4 characters for the frame, 4 for the portrait.
  void LoadAvatar(const std::string& avatar);
  const std::string& UserAvatar() const { return _userAvatar; }
  const std::string& GetCurrentAvatar() const { return _currentAvatar; }
  const std::string& GetCurrentAvatarBoxId() const { return _currentAvatarBoxId; }

  /// Some are for everybody, some for VIPs, and the rest for those who bought them.
  bool IsOwn(const std::string& id) const;
  bool IsBoxOwn(const std::string& id) const;

  // ---- call these when the price has been taken
  void PurchaseAvatar(const std::string& id);
  void PurchaseAvatarBox(const std::string& id);

  // ---- wears one that he owns
  void SetActiveAvatar(const std::string& id);
  void SetActiveAvatarBox(const std::string& id);

 protected:
  void Load(const std::string& jsonContent) override;

 private:
  std::vector<std::string> _avatars, _boxes;  // that were bought
  std::string _userAvatar, _currentAvatar, _currentAvatarBoxId;
};
