#pragma once
#include <map>
#include <vector>

#include "config/modes/GameMode.h"
#include "engine/asset/Asset.h"

/// On which days the event modes are open: 0 is Sunday.
class ACTModeOpenTimeData : public Asset {
 public:
  std::map<GameMode, std::vector<int>> Data = {
      {GameMode::REALTIME_ACT_MELEE, {1, 3, 5}}, {GameMode::REALTIME_ACT_SC, {2, 4, 6}},
      {GameMode::REALTIME_ACT_CFB, {1, 4, 0}},   {GameMode::REALTIME_ACT_BDB, {2, 6, 0}},
      {GameMode::REALTIME_ACT_TSC, {3, 5, 0}},
  };
};
