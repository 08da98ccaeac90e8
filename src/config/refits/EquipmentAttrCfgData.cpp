/*
 * Stores one attribute map per equipment, star and level, under a number that packs all three. The
 * sorted keys keep the rows of one equipment together, which the total relies on to scan a single
 * stretch of the map.
 */
#include "config/refits/EquipmentAttrCfgData.h"

#include "config/CfgDataUtils.h"
#include "config/CfgRows.h"

void EquipmentAttrCfgData::Load(const std::string& cfgDataContent) {
  _attrDic.clear();
  const CfgRows rows(ConfigFileName(), cfgDataContent);
  if (!rows) return;
  rows.Each<int>([&](int cell, const Value& row) { _attrDic[cell] = CfgDataUtils::ParseAttrMap(row.Text()); });
}

AttrMap EquipmentAttrCfgData::GetEquipmentAttr(int equipId, int star, int level) const {
  // Equipment 3 at star 2, level 15 has the key 30215.
  const auto cell = _attrDic.find(equipId * 10000 + star * 100 + level);
  return cell == _attrDic.end() ? AttrMap() : cell->second;
}
AttrMap EquipmentAttrCfgData::GetEquipmentTotalAttr(int equipId, int star, int level) const {
  AttrMap total;
  const int first = equipId * 10000 + 100;  // star 1, level 0
  for (auto cell = _attrDic.lower_bound(first); cell != _attrDic.end() && cell->first / 10000 == equipId; ++cell) {
    // The level limits lower stars too: at star 2, level 5, row 30107 (star 1, level 7) is left
    // out.
    if (cell->first / 100 % 100 > star || cell->first % 100 > level) continue;
    for (const auto& [type, value] : cell->second) {
      const auto [best, isNew] = total.emplace(type, value);
      // Values don't add up: 5 and then 8 give 8.
      if (!isNew) best->second = std::max(best->second, value);
    }
  }
  return total;
}
