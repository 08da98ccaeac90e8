#pragma once
#include "config/settings/SettingsCfgData.h"

/// Times, distances and switches of the client. Times are in seconds.
class AppCfgData : public SettingsCfgData {
 public:
  AppCfgData() : SettingsCfgData("appCfg") {}

  // ---- cannon batteries: bullets that do no harm, for the looks only
  bool DisplayFakeBullet = false;
  int FakeBulletCnt = 0;  // at most so many fly at once
  int FakeBulletSpeed = 0;
  float FakeBulletMinItv = 0;  // seconds between two of a battery
  float FakeBulletMaxItv = 0;
  int FakeBulletRandomArea = 0;  // how far they miss at most
  int FakeBulletRange = 0;
  /// The speed of the real bullets of warships.
  float CannonBatteryBulletSpeed = 0;

  // ---- a battle's course
  float ShowGameModeDelay = 0;  // until the mode's name is shown
  float FirstWaveWaitTime = 0;
  float WaveFixedWaitTime = 0;  // between two waves
  float WaveStartDelayTime = 0;
  float TimeInfoFadein = 0;
  float TimeInfoFadeout = 0;
  float TimeInfoSustain = 0;
  float TimeRewardFadein = 0;
  float TimeRewardFadeout = 0;
  float TimeRewardSustain = 0;

  // ---- the near planes of cameras, which don't draw what is closer
  float EnterAnimCameraNCP = 0;
  float DfmCameraNCP_Android = 0;  // on all systems
  float DfmCameraNCP_iOS = 0;

  bool EnableLanguageSetting = false;
  /// Whether more tutorials follow when a feature opens.
  bool OpenExtraGuide = false;
};
