/*
 * Loads positions and angles into a map and finds them by terrain and place. A bad row throws
 * inside Each, so the error names the file and the row.
 */
#include "config/bases/BaseGuardBattleCoordCfgData.h"

#include "config/CfgRows.h"
#include "core/data/Extensions.h"

void BaseGuardBattleCoordCfgData::Load(const std::string& cfgDataContent) {
  _dataDic.clear();
  const CfgRows rows(ConfigFileName(), cfgDataContent);
  if (!rows) return;
  rows.Each<int>([&](int key, const Value& row) {
    if (!row.IsDictionary()) row.ThrowCast("Dictionary");
    auto coord = New<Coord>();
    coord->Position = ToVector3(row.Entries().Get<std::string>("pos"));
    coord->Angle = ToVector3(row.Entries().Get<std::string>("rot"));
    _dataDic[key] = std::move(coord);
  });
}

Ref<Coord> BaseGuardBattleCoordCfgData::GetCoord(TerrainName terrain, int posIdx) const {
  // Terrain 3 and place 12 give key 312. Places have to stay below 100, or they would run into the
  // keys of the next terrain.
  const auto coord = _dataDic.find(static_cast<int>(terrain) * 100 + posIdx);
  return coord == _dataDic.end() ? nullptr : coord->second;
}
