#pragma once
#include "config/settings/SettingsCfgData.h"

/// Bonuses, limits and costs. Many more stand in the file only: `Get("TeamLimitLev", 0)`.
class MiscCfgData : public SettingsCfgData {
 public:
  MiscCfgData() : SettingsCfgData("miscCfg") {}

  int UpgradeRwdDmd = 0;

  // ---- shares that are added to what battles give
  float VipDailyRwdGoldAdd = 0;  // to the day's highest sum
  float VipRwdGoldAdd = 0;
  float VipRwdExpAdd = 0;
  float QuickMatchRwdAdd = 0;

  float ColorSmokeSustain = 0;  // seconds
  int MaxFriendCount = 0;

  // ---- gifts of the first visit to the hangar
  int GuideGold = 0;
  int GuideDiamond = 0;
  int GuidePowerFragment = 0;

  int CoinF2DiamondRate = 0;
  int WorldChatFreeCount = 0;  // messages a day
  int WorldChatLimitLev = 0;   // the level that opens it
};
