#pragma once
#include <map>
#include <optional>

#include "config/TextCfgData.h"
#include "config/weapons/WeaponType.h"
#include "config/weapons/WeaponWares.h"

/// What weapons cost. Of each kind one is free: battles do not use it up.
class WeaponPriceCfgData : public TextCfgData {
 public:
  std::string ConfigFileName() const override { return "weaponPrice"; }

  std::optional<WeaponWares> GetWeaponWares(int weaponId) const;
  bool IsFreeWeapon(int weaponId) const;
  /// The weapon of this kind that costs nothing; the free missile for a kind that has none.
  int GetFreeWeapon(WeaponType wType) const;

  /// The first weapon of each kind that costs nothing.
  std::map<WeaponType, int> FreeWeaponDic;

 protected:
  void Load(const std::string& cfgDataContent) override;

 private:
  std::map<int, WeaponWares> _weaponWares;
};
