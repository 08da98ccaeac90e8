#pragma once
#include <string>
#include <vector>

#include "config/modes/NPCWaveItem.h"
#include "engine/type/Object.h"

/// A wave of the survival mode, and what the player gets for passing it.
class SurvivalWaveData : public Object {
 public:
  int WaveID = 0;  // from 1
  int Exp = 0;
  int Gold = 0;
  int Diamond = 0;   // the first time only
  int Distance = 0;  // from the player to where the planes appear
  std::vector<NPCWaveItem> WaveItemList;

  std::string ToString() const;
};
