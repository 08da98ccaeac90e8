/*
 * Fills two tables from the same rows, one for experience thresholds and one for the daily limits
 * of each level.
 */
#include "config/economy/ExpCfgData.h"

#include "config/CfgFields.h"
#include "config/CfgRows.h"

void ExpCfgData::Load(const std::string& cfgDataContent) {
  // Clearing comes before the check, so unreadable content leaves no old levels behind.
  _levels.Clear();
  _items.clear();
  const CfgRows rows(ConfigFileName(), cfgDataContent);
  if (!rows) return;
  rows.EachGood<int>([&](int level, const Value& row) {
    ExpCfgItem item;
    CfgFields(row).Read("exp", item.exp).Read("p1", item.dailyGold).Read("p2", item.ese);
    _levels.Set(level, item.exp);
    _items[level] = item;
  });
}

ExpCfgItem ExpCfgData::GetCfgItem(int level) const {
  // With 50 levels, 0 becomes 1 and 99 becomes 50. The inner max keeps the upper bound at 1 or
  // more when no level is loaded, as std::clamp needs.
  const auto item = _items.find(std::clamp(level, 1, std::max(MaxLevel(), 1)));
  return item == _items.end() ? ExpCfgItem() : item->second;
}
