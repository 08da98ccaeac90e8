#include "config/modes/SurvivalWaveData.h"

#include "engine/asset/Json.h"
#include "engine/text/Text.h"

std::string SurvivalWaveData::ToString() const {
  return Format("[SurvivalWaveData: waveID={0}, exp={1}, gold={2}, diamond={3}, distance={4}, waveItemList={5}]",
                WaveID, Exp, Gold, Diamond, Distance, Json::Write(ToValue(WaveItemList)));
}
