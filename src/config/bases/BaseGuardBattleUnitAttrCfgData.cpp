/*
 * Keeps one attribute map for each AI id, read by CfgDataUtils::ReadAttrMap. Load clears the old
 * maps first, so when the new text has no rows the table ends up empty.
 */
#include "config/bases/BaseGuardBattleUnitAttrCfgData.h"

#include "config/CfgDataUtils.h"
#include "config/CfgRows.h"

void BaseGuardBattleUnitAttrCfgData::Load(const std::string& cfgDataContent) {
  _dataDic.clear();
  const CfgRows rows(ConfigFileName(), cfgDataContent);
  if (!rows) return;
  rows.Each<int>([&](int aiId, const Value& row) { _dataDic[aiId] = CfgDataUtils::ReadAttrMap(row.Entries()); });
}

std::optional<AttrMap> BaseGuardBattleUnitAttrCfgData::GetAttrDic(int id) const {
  const auto attr = _dataDic.find(id);
  // Hands out a copy, so callers can change it without touching the table.
  return attr == _dataDic.end() ? std::nullopt : std::optional(attr->second);
}
