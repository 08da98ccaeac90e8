#include "profiles/LevelRaceProfileHelper.h"

#include "config/CfgDataCollection.h"
#include "config/modes/LevelRaceDateLimitCfgData.h"

GameMode LevelRaceProfileHelper::GetOpenLevelRaceMode() {
  const auto& limits = CfgDataCollection::GetLevelRaceDateLimitCfgData();
  const double now = limits->SecondsOfWeek();
  if (now >= limits->OpenOffsetSeconds && now <= limits->CloseOffsetSeconds) return GameMode::LEVEL_RACE;
  if (now >= limits->OpenOffsetSecondsX2 && now <= limits->CloseOffsetSecondsX2) return GameMode::LEVEL_RACE_X2;
  return GameMode::NULL_;
}
