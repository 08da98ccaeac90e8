/*
 * Reads the growUp table into milestones sorted by level, and finds one by its level. Each load
 * replaces the whole list.
 */
#include "config/tasks/GrowUpCfgData.h"

#include "config/CfgFields.h"
#include "config/CfgRows.h"
#include "config/FindRow.h"
#include "engine/asset/Json.h"

std::string GrowUpPoint::ToString() const {
  return Format("[GrowUpPoint: level={0}, func={1}, reward={2}]", level,
                Json::Write(func.empty() ? Value() : ToValue(func)), reward);
}

void GrowUpCfgData::LoadConfig() {
  _points.clear();
  const CfgRows rows("growUp");
  if (!rows) return;
  rows.EachGood<int>([&](int level, const Value& row) {
    auto point = New<GrowUpPoint>();
    point->level = level;
    if (const CfgFields fields(row); fields.Readable()) {
      std::string functions;
      fields.Read("rwd", point->reward).Read("func", functions);
      if (!functions.empty()) point->func = DataUtil::ParseIntList(functions, ',');
    }
    // A row whose fields cannot be read still becomes a milestone, with its level alone.
    _points.push_back(std::move(point));
  });
  // GetAllGrowUpPoints promises rising levels, whatever the order of the rows.
  std::ranges::stable_sort(_points, {}, [](const auto& point) { return point->level; });
}

Ref<GrowUpPoint> GrowUpCfgData::GetGrowUpPoint(int level) const { return FindRow(_points, &GrowUpPoint::level, level); }
