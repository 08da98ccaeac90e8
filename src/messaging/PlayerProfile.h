#pragma once
#include <string>

#include "engine/type/Value.h"

class GameEtcProfile;
class PlaneProfile;
class ReputationProfile;

/// What everybody may know of another player. `ProfileUtils::ViewPlayerProfile` asks for it and opens his page.
class PlayerProfile : public Object {
 public:
  /// From the public keys of his record.
  explicit PlayerProfile(const Dictionary& data);

  int id = 0;
  std::string UserAlias, UserAvatar;
  /// The id as others see it.
  std::string PlayerTag() const;
  int Exp = 0, Level = 1;
  float ExpProgress = 0;  // within the level, 0 to 1
  int VSPoint = 0, SeasonVSPoint = 0;
  int TeamId = 0;  // 0: none
  std::string TeamName, TeamAvatar;
  // These are the other player's own, not those of the player at this device.
  Ref<::PlaneProfile> PlaneProfile;
  Ref<::ReputationProfile> ReputationProfile;
  Ref<::GameEtcProfile> GameEtcProfile;
};
