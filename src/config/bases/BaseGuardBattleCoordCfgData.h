#pragma once
#include <map>

#include "config/TextCfgData.h"
#include "config/places/Coord.h"
#include "config/places/TerrainName.h"

/// Where the buildings and batteries of a base stand.
class BaseGuardBattleCoordCfgData : public TextCfgData {
 public:
  std::string ConfigFileName() const override { return "baseGuardBattleCoord"; }
  /// None when the terrain has no such place.
  Ref<Coord> GetCoord(TerrainName terrain, int posIdx) const;

 protected:
  void Load(const std::string& cfgDataContent) override;

 private:
  std::map<int, Ref<Coord>> _dataDic;  // by terrain * 100 + place
};
