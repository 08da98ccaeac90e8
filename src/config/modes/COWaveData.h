#pragma once
#include <string>
#include <vector>

#include "config/modes/NPCWaveItem.h"
#include "engine/type/Object.h"

/// A mission that is fought with cannons only.
class COWaveData : public Object {
 public:
  std::vector<std::vector<NPCWaveItem>> waveList;
  // Added to the reward when it is won.
  int Exp = 0;
  int Gold = 0;

  int MaxWave() const { return static_cast<int>(waveList.size()); }
  /// Waves count from 1.
  const std::vector<NPCWaveItem>& GetNpcList(int waveIdx) const { return waveList.at(waveIdx - 1); }
  std::string ToString() const;
};
