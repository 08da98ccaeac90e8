/*
 * Turns the weaponAttr table into attribute objects and one list of ids for each kind. Load fills
 * both in one pass over the rows, taking the kind from the id alone; the lookups then search the
 * objects.
 */
#include "config/weapons/WeaponAttrCfgData.h"

#include "config/CfgDataUtils.h"
#include "config/CfgRows.h"

void WeaponAttrCfgData::Load(const std::string& cfgDataContent) {
  _attrList.clear();
  const CfgRows rows(ConfigFileName(), cfgDataContent);
  if (!rows) return;

  std::map<WeaponType, std::vector<int>*> lists = {{WeaponType::Missile, &MissileList},
                                                   {WeaponType::Cannon, &CannonList},
                                                   {WeaponType::MissileGr, &MissileGrList},
                                                   {WeaponType::Decoy, &DecoyList}};
  for (const auto& [type, ids] : lists) ids->clear();
  rows.Each<int>([&](int id, const Value& row) {
    const WeaponType type = CfgDataUtils::GetWeaponType(id);
    lists[type]->push_back(id);
    // The id is listed already: a row that is no dictionary keeps its place there, but
    // GetWeaponAttr finds nothing for it.
    if (row.Kind() != ValueKind::Dictionary) return;
    _attrList.push_back(New<WeaponAttr>(type, id, CfgDataUtils::ReadAttrMap(row.Entries())));
  });
}

Ref<WeaponAttr> WeaponAttrCfgData::GetWeaponAttr(int weaponId) const {
  const auto weapon = std::ranges::find(_attrList, weaponId, [](const auto& row) { return row->Id; });
  return weapon == _attrList.end() ? nullptr : *weapon;
}
float WeaponAttrCfgData::GetMissileMaxTraceAngle(int weaponId) const {
  const auto weapon = GetWeaponAttr(weaponId);
  // 70 is for unknown weapons only; for a known one without this attribute AttrOrDefault decides.
  return weapon ? weapon->GetAttrValueOrDefault(ParameterType::maxTraceAngle) : 70;
}
bool WeaponAttrCfgData::IsIgnoreOnUI(ParameterType key) const {
  using enum ParameterType;
  return key == missileSpeed || key == maxTraceAngle || key == cannonSpeed || key == missileSpeedUp;
}
