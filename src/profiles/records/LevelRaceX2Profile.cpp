/*
 * Supplies the double-score race's level limits, openness and weekly window from its own
 * configuration, while the base class does the storing and counting.
 */
#include "profiles/records/LevelRaceX2Profile.h"

#include "config/CfgDataCollection.h"
#include "config/races/LevelRaceDateLimitCfgData.h"
#include "config/races/LevelRaceX2CfgData.h"

int LevelRaceX2Profile::GetMaxLevel(LevelRaceType raceType) const {
  return CfgDataCollection::Get<LevelRaceX2CfgData>()->GetMaxLevel(raceType);
}
bool LevelRaceX2Profile::IsOpen(LevelRaceType raceType) const {
  const auto race = CfgDataCollection::Get<LevelRaceX2CfgData>()->GetLevelRaceX2Data(raceType);
  // A class without an entry counts as not open.
  return race && race->isOpen;
}
std::pair<int, int> LevelRaceX2Profile::OpenTime(const LevelRaceDateLimitCfgData& limits) const {
  return {limits.OpenOffsetSecondsX2, limits.CloseOffsetSecondsX2};
}
