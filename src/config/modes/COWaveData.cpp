#include "config/modes/COWaveData.h"

#include "engine/asset/Json.h"
#include "engine/text/Text.h"

std::string COWaveData::ToString() const {
  return Format("[COWaveData: maxWave={0}, waveList={1}, exp={2}, gold={3}]", MaxWave(), Json::Write(ToValue(waveList)),
                Exp, Gold);
}
