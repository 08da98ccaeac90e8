/*
 * Reads one race per class, each with its list of levels, and answers what a level gives. Lookups
 * go from the class to its race and from there to the level by number.
 */
#include "config/races/LevelRaceX2CfgData.h"

#include "config/CfgFields.h"
#include "config/CfgRows.h"
#include "config/FindRow.h"

static Ref<LevelRaceX2LevelData> ReadLevel(const Value& row) {
  auto level = New<LevelRaceX2LevelData>();
  CfgFields(row)
      .Read("time", level->time)
      .Read("targetScore", level->targetScore)
      .Read("aiAmt", level->aiAmt)
      .Read("aiID", level->aiID)
      .Read("aiMaxScore", level->aiMaxScore)
      .Read("scoreProb", level->scoreProb)
      .Read("minSI", level->minSI)
      .Read("maxSI", level->maxSI)
      .Read("diamond", level->diamond)
      .Read("gold", level->gold)
      .Read("powerFragment", level->powerFragment)
      .Read("powerShard", level->powerShard)
      .Read("powerCrystal", level->powerCrystal);
  return level;
}
void LevelRaceX2CfgData::Load(const std::string& cfgDataContent) {
  _races.clear();
  CfgRows(ConfigFileName(), cfgDataContent).Each<LevelRaceType>([&](LevelRaceType raceType, const Value& row) {
    auto race = New<LevelRaceX2Data>();
    race->raceType = raceType;
    // A closed race is stored all the same, so callers must look at isOpen themselves.
    race->isOpen = DataUtil::TryGetInt(row, "open", 0) == 1;
    // File order is kept, because a level is later found by its place in this list.
    for (const Value& level : CfgFields(row).NeedList("level")) race->levelDataList.push_back(ReadLevel(level));
    _races.push_back(std::move(race));
  });
}

Ref<LevelRaceX2Data> LevelRaceX2CfgData::GetLevelRaceX2Data(LevelRaceType raceType) const {
  return FindRow(_races, &LevelRaceX2Data::raceType, raceType);
}
int LevelRaceX2CfgData::GetMaxLevel(LevelRaceType raceType) const {
  const auto race = GetLevelRaceX2Data(raceType);
  // A class without a race has 0 levels.
  return race ? race->TotalLevelCnt() : 0;
}

void LevelRaceX2CfgData::CalcBonus(std::vector<CostType>& cTypes, std::vector<int>& costVals, const Value&,
                                   LevelRaceType raceType, int level) const {
  const auto race = GetLevelRaceX2Data(raceType);
  const auto found = race ? race->GetLevelData(level) : nullptr;
  // A fresh level stands in when the class or the level is unknown, so the lists below can be
  // filled without a null check. An unknown level of a known race is also logged by GetLevelData.
  const auto data = found ? found : New<LevelRaceX2LevelData>();
  // The two lists belong together by index, so a change to one needs the same change in the other.
  // Both replace what the caller passed in.
  cTypes = {CostType::diamond, CostType::gold, CostType::powerFragment, CostType::powerShard, CostType::powerCrystal};
  costVals = {data->diamond, data->gold, data->powerFragment, data->powerShard, data->powerCrystal};
}
