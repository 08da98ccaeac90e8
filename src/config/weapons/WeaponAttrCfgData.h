#pragma once
#include <vector>

#include "config/TextCfgData.h"
#include "config/weapons/WeaponAttr.h"

/// What each weapon can do.
class WeaponAttrCfgData : public TextCfgData {
 public:
  std::string ConfigFileName() const override { return "weaponAttr"; }

  /// None when there is no such weapon.
  Ref<WeaponAttr> GetWeaponAttr(int weaponId) const;
  float GetMissileMaxTraceAngle(int weaponId) const;
  /// Whether pages leave the attribute out.
  bool IsIgnoreOnUI(ParameterType key) const;

  // The ids of each kind, in the order of the file.
  std::vector<int> MissileList;
  std::vector<int> CannonList;
  std::vector<int> MissileGrList;
  std::vector<int> DecoyList;

 protected:
  void Load(const std::string& cfgDataContent) override;

 private:
  std::vector<Ref<WeaponAttr>> _attrList;
};
