/*
 * Keeps a map of whole numbers for each room level, read from the file, and tells a place's
 * building type by a fixed rule that doesn't use the file.
 */
#include "config/bases/BaseGuardBattleUnitCfgData.h"

#include "config/CfgRows.h"

void BaseGuardBattleUnitCfgData::Load(const std::string& cfgDataContent) {
  _dataDic.clear();
  const CfgRows rows(ConfigFileName(), cfgDataContent);
  if (!rows) return;
  rows.Each<int>([&](int roomLevel, const Value& row) {
    // Starts the level with an empty map that the loop then fills through the reference.
    auto& units = _dataDic[roomLevel] = {};
    for (const auto& [key, value] : row.Entries()) units[DataUtil::Parse<int>(key.Text)] = FromValue<int>(value);
  });
}

int BaseGuardBattleUnitCfgData::GetBuildingType(TerrainName terrain, int posId) const {
  // Only these four places have a building type, and the terrain picks which: place 11 gives
  // Building_Radar on HD and Building_Chimney on HL, while place 13 gives 0 on both.
  if (posId != 11 && posId != 12 && posId != 21 && posId != 22) return 0;
  switch (terrain) {
    case TerrainName::HD:
    case TerrainName::HM:
    case TerrainName::XS:
      return Building_Radar;
    case TerrainName::HL:
    case TerrainName::HG:
      return Building_Chimney;
    default:
      return 0;
  }
}
std::optional<std::map<int, int>> BaseGuardBattleUnitCfgData::GetCfgUnits(int roomLevel) const {
  const auto units = _dataDic.find(roomLevel);
  return units == _dataDic.end() ? std::nullopt : std::optional(units->second);
}
