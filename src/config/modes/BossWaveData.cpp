#include "config/modes/BossWaveData.h"

#include "engine/asset/Json.h"
#include "engine/text/Text.h"

std::optional<NPCWaveItem> BossWaveData::GetNPCWaveItem(int waveID) const {
  return waveID > MaxWave() ? std::nullopt : std::optional(waveList.at(waveID - 1));
}

std::string BossWaveData::ToString() const {
  return Format("[BossWaveData: waveList={0}, bossAiID={1}]", Json::Write(ToValue(waveList)), BossAiID);
}
