/*
 * Declares a race that differs from its base only in key and configuration.
 */
#pragma once
#include "profiles/records/LevelRaceProfile.h"

/// `LevelRaceProfile` for the double-score race.
class LevelRaceX2Profile : public LevelRaceProfile {
 public:
  // Hides the base's key, so each race has its own.
  static constexpr const char* ReplyKey = "TaskLevelRaceX2";

 protected:
  int GetMaxLevel(LevelRaceType raceType) const override;
  bool IsOpen(LevelRaceType raceType) const override;
  std::pair<int, int> OpenTime(const LevelRaceDateLimitCfgData& limits) const override;
};
