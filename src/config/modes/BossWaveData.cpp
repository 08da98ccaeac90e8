#include "config/modes/BossWaveData.h"

std::optional<NPCWaveItem> BossWaveData::GetNPCWaveItem(int waveID) const {
  return waveID > MaxWave() ? std::nullopt : std::optional(waveList.at(waveID - 1));
}
