/*
 * Reads one list of floats a row, where the row with key -1 holds the distance limits that all
 * areas share, and looks a weight up by area and distance.
 */
#include "battle/ai/AILocationWeightCfgData.h"

#include <algorithm>

#include "config/CfgRows.h"
#include "core/data/Find.h"

void AILocationWeightCfgData::Load(const std::string& cfgDataContent) {
  _distances.clear();
  _weights.clear();
  const CfgRows rows(ConfigFileName(), cfgDataContent);
  if (!rows) return;
  rows.Each<int>([&](int area, const Value& row) {
    (area == -1 ? _distances : _weights[area]) = DataUtil::ParseFloatList(row.Text(), ',');
  });
}

float AILocationWeightCfgData::GetCfgWeight(int area, float distance) const {
  const auto& weights = Find(_weights, area);
  if (weights.empty()) return 0;
  // The first limit not below the distance: with limits 500, 1000 and 2000, 700 gives band 1, and
  // 5000 gives 3, which is cut to the last band, 2.
  const size_t band = std::ranges::lower_bound(_distances, distance) - _distances.begin();
  return weights[std::min({band, std::max<size_t>(_distances.size(), 1) - 1, weights.size() - 1})];
}
