#pragma once
#include <string>

#include "engine/asset/Asset.h"

// What the networks for advertisements know this game by. Each system has texts of its own.

struct TapjoyParam {
  std::string _androidKey;
  float _androidMultiplier = 1;
  std::string _iOSKey;
  float _iOSMultiplier = 1;
  std::string PlacementId = "PointWall";
  bool EnableLog = true;

  std::string SdkKey() const;
  float Multiplier() const;
};

struct VungleParam {
  std::string _androidAppID, _androidPlacementId, _amazonAppID, _amazonPlacementId, _iOSAppID, _iOSPlacementId;
  int ShowCountPerDay = 10;
  bool EnableLog = true;

  std::string AppID() const;
  std::string PlacementId() const;
};

struct AdColonyParam {
  bool EnableLog = true;
  std::string _amazonAppId, _amazonZoonId, _androidAppId, _androidZoonId, _iOSAppId, _iOSZoonId;
  int ShowCountPerDay = 10;

  std::string AppID() const;
  std::string ZoonId() const;
};

/// Whether the player can see advertisements, and from whom.
class AdParams : public Asset {
 public:
  bool EnableAd = true;
  ::TapjoyParam TapjoyParam;
  ::VungleParam VungleParam;
  ::AdColonyParam AdColonyParam;

  /// The settings of this build; none when it has none.
  static Ref<AdParams> GetParams();
};
