/*
 * Sorts players into areas by their medal points and says what a kill pays in each. `Load` must
 * run first, because it fills the table and also sets the `MaxArea` that `GetCfgItem` clamps to.
 */
#include "config/online/MedalEtcCfgData.h"

#include "config/CfgFields.h"
#include "config/CfgRows.h"

void MedalEtcCfgData::Load(const std::string& cfgDataContent) {
  _areas.clear();
  CfgRows(ConfigFileName(), cfgDataContent).Each<int>([&](int area, const Value& row) {
    MedalEtcCfgItem& item = _areas[area] = {};
    item.area = area;
    CfgFields(row)
        .Read("minMedal", item.minMedal)
        .Read("rwd1v1", item.rwd1v1)
        .Read("rwd2v2", item.rwd2v2)
        .Read("rwd4v4", item.rwd4v4)
        .Read("exp1v1", item.exp1v1)
        .Read("exp2v2", item.exp2v2)
        .Read("exp4v4", item.exp4v4);
  });
  MaxArea = _areas.empty() ? 0 : std::max(0, _areas.rbegin()->first);
}

int MedalEtcCfgData::GetArea(int medal) const {
  // Starts at 1 so that too few medals still give area 1; with minimums 0, 100 and 300, 150 medals
  // give area 2.
  int highest = 1;
  for (const auto& [area, item] : _areas) {
    if (item.minMedal <= medal) highest = std::max(highest, area);
  }
  return highest;
}
MedalEtcCfgItem MedalEtcCfgData::GetCfgItem(int area) const {
  // The inner `max` keeps the bounds in order when `MaxArea` is 0, as `std::clamp` requires.
  const auto item = _areas.find(std::clamp(area, 1, std::max(MaxArea, 1)));
  if (item != _areas.end()) return item->second;
  MedalEtcCfgItem unreachable;
  unreachable.minMedal = 999999;
  return unreachable;
}
