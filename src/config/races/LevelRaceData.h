#pragma once
#include <string>
#include <vector>

#include "config/races/LevelRaceType.h"
#include "engine/type/Object.h"

/// A level of the level race.
class LevelRaceData : public Object {
 public:
  LevelRaceType RaceType = LevelRaceType::B;
  int Level = 0;  // from 1

  int NpcLimit = 0;            // the most enemies in the air at once
  int Time = 0;                // in seconds
  std::vector<int> PlaneList;  // the enemies' AI ids, in the order in which they come

  // What it gives.
  int Diamond = 0;
  int Gold = 0;
  int PowerFragment = 0;
  int PowerShard = 0;
  int PowerCrystal = 0;

  std::string ToString() const;
};
