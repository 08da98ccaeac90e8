/*
 * Reads the levels of each race class into one flat list and keeps beside it whether the class is
 * open. Lookups search the list by class and level number, so closed classes can still be queried.
 */
#include "config/races/LevelRaceCfgData.h"

#include "config/CfgFields.h"
#include "config/CfgRows.h"

void LevelRaceCfgData::Load(const std::string& cfgDataContent) {
  // Both are emptied before reading, so nothing from an earlier load mixes with the new rows.
  DataList.clear();
  _open.clear();
  CfgRows(ConfigFileName(), cfgDataContent).Each<LevelRaceType>([&](LevelRaceType raceType, const Value& row) {
    // Only 1 opens a race; a missing "open" counts as 0.
    _open[raceType] = DataUtil::TryGetInt(row, "open", 0) == 1;
    for (int number = 0; const Value& fields : CfgFields(row).NeedList("level")) {
      auto level = New<LevelRaceData>();
      level->RaceType = raceType;
      // The number comes from the position in the "level" list, starting at 1 for each class.
      // Reordering the file therefore renumbers the levels.
      level->Level = ++number;
      CfgFields(fields)
          .Read("diamond", level->Diamond)
          .Read("gold", level->Gold)
          .Read("powerFragment", level->PowerFragment)
          .Read("powerShard", level->PowerShard)
          .Read("powerCrystal", level->PowerCrystal)
          .Read("npcLimit", level->NpcLimit)
          .Read("time", level->Time);
      level->PlaneList = DataUtil::ParseIntList(CfgFields(fields).Need("planes").Text(), ',');
      DataList.push_back(std::move(level));
    }
  });
}

Ref<LevelRaceData> LevelRaceCfgData::GetLevelRaceData(LevelRaceType raceType, int level) const {
  const auto data =
      std::ranges::find_if(DataList, [=](const auto& row) { return row->RaceType == raceType && row->Level == level; });
  return data == DataList.end() ? nullptr : *data;
}
// The count is also the highest number, since levels are numbered from 1 without gaps. A class
// without levels gives 0.
int LevelRaceCfgData::GetMaxLevel(LevelRaceType raceType) const {
  return static_cast<int>(std::ranges::count(DataList, raceType, [](const auto& row) { return row->RaceType; }));
}
// A class with no row counts as closed.
bool LevelRaceCfgData::IsOpen(LevelRaceType raceType) const {
  const auto open = _open.find(raceType);
  return open != _open.end() && open->second;
}

PlaneCategory LevelRaceCfgData::GetMatchCategory(LevelRaceType raceType) const {
  switch (raceType) {
    case LevelRaceType::B:
      return PlaneCategory::B;
    case LevelRaceType::A:
      return PlaneCategory::A;
    case LevelRaceType::S:
      return PlaneCategory::S;
    case LevelRaceType::X:
      return PlaneCategory::X;
    // Length and other values outside the four classes match no planes.
    default:
      return PlaneCategory::None;
  }
}
