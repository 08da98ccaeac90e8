#pragma once
#include <string>
#include <vector>

#include "config/races/LevelRaceType.h"
#include "engine/type/Object.h"

/// A level of the double-score race: some of its planes carry score.
class LevelRaceX2LevelData : public Object {
 public:
  int time = 0;  // in seconds
  int targetScore = 0;

  int aiAmt = 0;  // planes in the air at once
  int aiID = 0;
  int aiMaxScore = 0;  // that one of them carries
  /// The chance that a new plane carries score, between `minSI` and `maxSI` seconds after the last one that did.
  /// Before, none does; after, each one.
  float scoreProb = 0;
  float minSI = 0;
  float maxSI = 0;

  // What it gives.
  int diamond = 0;
  int gold = 0;
  int powerFragment = 0;
  int powerShard = 0;
  int powerCrystal = 0;

  std::string ToString() const;
};

/// The double-score race of one class of planes.
class LevelRaceX2Data : public Object {
 public:
  LevelRaceType raceType = LevelRaceType::B;
  bool isOpen = false;
  std::vector<Ref<LevelRaceX2LevelData>> levelDataList;

  int TotalLevelCnt() const { return static_cast<int>(levelDataList.size()); }
  /// Levels count from 1. One that is not there is logged, and gives none.
  Ref<LevelRaceX2LevelData> GetLevelData(int level) const;
  std::string ToString() const;
};
