#pragma once
#include <map>
#include <string>

#include "config/ICfgData.h"
#include "config/bases/NavalBattleUnitCoord.h"

/// The places of naval battles, by name.
class NavalBattleUnitCoordCfgData : public ICfgData {
 public:
  void LoadConfig() override;
  /// The middle of the terrain for an unknown place.
  NavalBattleUnitCoord GetCoord(const std::string& id) const;

 private:
  std::map<std::string, NavalBattleUnitCoord> _dic;
};
