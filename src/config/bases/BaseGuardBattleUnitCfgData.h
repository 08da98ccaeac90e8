#pragma once
#include <map>
#include <optional>

#include "config/TextCfgData.h"
#include "config/places/TerrainName.h"

/// Which units a base has.
class BaseGuardBattleUnitCfgData : public TextCfgData {
 public:
  static constexpr int Building_Tower = 1;
  static constexpr int Building_Radar = 2;
  static constexpr int Building_Chimney = 3;

  std::string ConfigFileName() const override { return "baseGuardBattleUnit"; }
  /// The building at a place, 0 when none stands there.
  int GetBuildingType(TerrainName terrain, int posId) const;
  /// None when the file does not have the level.
  std::optional<std::map<int, int>> GetCfgUnits(int roomLevel) const;

 protected:
  void Load(const std::string& cfgDataContent) override;

 private:
  std::map<int, std::map<int, int>> _dataDic;
};
