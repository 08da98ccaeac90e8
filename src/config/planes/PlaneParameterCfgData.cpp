/*
 * Reads one row of offsets per plane into a list and looks planes up in it by id.
 */
#include "config/planes/PlaneParameterCfgData.h"

#include "config/CfgRows.h"
#include "core/Debugger.h"

void PlaneParameterCfgData::Load(const std::string& cfgDataContent) {
  const CfgRows rows(ConfigFileName(), cfgDataContent);
  if (!rows) return;
  // Cleared only after the check, so content that cannot be read leaves the earlier rows in place.
  _dataList.clear();
  rows.Each<int>([&](int id, const Value& row) {
    if (row.Kind() != ValueKind::Dictionary) return;
    AttrMap offsets;
    for (const auto& [key, value] : row.Entries()) {
      // "nat" is the plane's nature, not an attribute, and is read separately below, with Agility
      // as default.
      if (key.Text == "nat") continue;
      // emplace keeps the first value and reports a second key for the same attribute, which then
      // ends the load.
      const bool isNew = offsets.emplace(DataUtil::Parse<ParameterType>(key.Text), FromValue<float>(value)).second;
      if (!isNew) throw FormatError("\"" + key.Text + "\" stands there twice.");
    }
    _dataList.push_back(New<PlaneParameter>(id, row.Entries().GetEnum("nat", PlaneNature::Agility), offsets));
  });
}

Ref<PlaneParameter> PlaneParameterCfgData::GetPlaneParameter(int planeId) const {
  const auto row = std::ranges::find(_dataList, planeId, [](const auto& plane) { return plane->Id; });
  if (row != _dataList.end()) return *row;
  Tarn::Debugger::LogError("飞机没有配置参数,请检核对置文件, 飞机id = " + std::to_string(planeId));
  return _dataList.empty() ? nullptr : _dataList.front();
}
// For an unknown plane this gives the offset of the first row, because GetPlaneParameter
// substitutes it.
float PlaneParameterCfgData::GetAttrValue(int planeId, ParameterType paraType) const {
  const auto plane = GetPlaneParameter(planeId);
  return plane ? plane->GetOffsetAttrOrDefault(paraType) : 0;
}
