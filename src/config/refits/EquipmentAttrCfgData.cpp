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
  const auto cell = _attrDic.find(equipId * 10000 + star * 100 + level);
  return cell == _attrDic.end() ? AttrMap() : cell->second;
}
AttrMap EquipmentAttrCfgData::GetEquipmentTotalAttr(int equipId, int star, int level) const {
  AttrMap total;
  for (int s = 1; s <= star; s++) {
    const int first = equipId * 10000 + s * 100;
    const auto end = _attrDic.upper_bound(first + level);
    for (auto cell = _attrDic.lower_bound(first); level >= 0 && cell != end; ++cell) {
      for (const auto& [type, value] : cell->second) {
        const auto [best, isNew] = total.emplace(type, value);
        if (!isNew) best->second = std::max(best->second, value);
      }
    }
  }
  return total;
}
