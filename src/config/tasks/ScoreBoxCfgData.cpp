/*
 * Reads the scoreBox table into boxes by id; each load replaces them all, and without the table
 * none are left.
 */
#include "config/tasks/ScoreBoxCfgData.h"

#include "config/CfgFields.h"
#include "config/CfgRows.h"
#include "core/data/Find.h"

void ScoreBoxCfgData::LoadConfig() {
  _boxes.clear();
  const CfgRows rows("scoreBox");
  if (!rows) return;
  rows.Each<int>([&](int id, const Value& row) {
    const auto box = New<ScoreBoxCfgDetail>();
    CfgFields(row).Read("sc", box->score).Read("rwd", box->reward);
    _boxes[id] = box;
  });
}

Ref<ScoreBoxCfgDetail> ScoreBoxCfgData::GetScoreBoxCfgDetail(int id) const { return Find(_boxes, id); }
// Rising, since the map sorts by id, and not in the order of the table.
std::vector<int> ScoreBoxCfgData::GetIds() const {
  std::vector<int> ids;
  for (const auto& [id, box] : _boxes) ids.push_back(id);
  return ids;
}
