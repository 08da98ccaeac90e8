#pragma once
#include <optional>
#include <string>
#include <vector>

#include "config/modes/NPCWaveItem.h"
#include "engine/type/Object.h"

/// A boss mission: its planes come in waves, then the boss.
class BossWaveData : public Object {
 public:
  std::vector<NPCWaveItem> waveList;
  int BossAiID = 0;

  int MaxWave() const { return static_cast<int>(waveList.size()); }
  /// Waves count from 1; none after the last one.
  std::optional<NPCWaveItem> GetNPCWaveItem(int waveID) const;
  std::string ToString() const;
};
