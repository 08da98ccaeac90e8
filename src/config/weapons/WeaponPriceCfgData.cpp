/*
 * Reads what each weapon costs and gives, and notes on the way which weapon of each kind is free.
 * Questions about free weapons are answered from FreeWeaponDic, not from the prices.
 */
#include "config/weapons/WeaponPriceCfgData.h"

#include "config/CfgDataUtils.h"
#include "config/CfgRows.h"

void WeaponPriceCfgData::Load(const std::string& cfgDataContent) {
  _weaponWares.clear();
  FreeWeaponDic.clear();
  const CfgRows rows(ConfigFileName(), cfgDataContent);
  if (!rows) return;
  rows.Each<std::string>([&](const std::string& key, const Value& row) {
    if (row.Kind() != ValueKind::Dictionary) return;
    const int id = DataUtil::Parse<int>(key);
    const Dictionary& fields = row.Entries();
    const ResCost price(fields.GetEnum("typ", CostType::none), fields.GetInt("val"));
    _weaponWares[id] = {fields.GetInt("amt"), price};
    // emplace keeps an entry that is there: when two of a kind cost 0, the first one read stays
    // the free one, and IsFreeWeapon is false for the second.
    if (price.CostValue == 0) FreeWeaponDic.emplace(CfgDataUtils::GetWeaponType(id), id);
  });
}

std::optional<WeaponWares> WeaponPriceCfgData::GetWeaponWares(int weaponId) const {
  const auto wares = _weaponWares.find(weaponId);
  return wares == _weaponWares.end() ? std::nullopt : std::optional(wares->second);
}
bool WeaponPriceCfgData::IsFreeWeapon(int weaponId) const {
  return std::ranges::any_of(FreeWeaponDic, [&](const auto& entry) { return entry.second == weaponId; });
}
int WeaponPriceCfgData::GetFreeWeapon(WeaponType wType) const {
  const auto weapon = FreeWeaponDic.find(wType);
  return weapon == FreeWeaponDic.end() ? FreeWeapon::Missile : weapon->second;
}
