#pragma once
#include "battle/flow/status/BattleStatus_Offline.h"
#include "config/races/LevelRaceType.h"

/// A level of the week's races.
class BattleStatus_LevelRace : public BattleStatus_Offline {
 public:
  int score = 0;
  LevelRaceType raceType = LevelRaceType::B;
  int seed = 0;  // of the extra bonus

  Dictionary ExportStatus() const override;
};
