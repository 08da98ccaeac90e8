/*
 * Holds one row of whole numbers for each area, together with a map from column name to position.
 * A lookup turns the parameter's name into a position and reads that cell of the area's row, so
 * both must come from the same load.
 */
#include "config/online/OnlineGameRwdCfgData.h"

#include "config/CfgRows.h"

void OnlineGameRwdCfgData::Load(const std::string& cfgDataContent) {
  _columns.clear();
  _areas.clear();
  const CfgRows rows(ConfigFileName(), cfgDataContent);
  rows.EachLine<int>([&](int area, const std::vector<std::string>& cells) {
    std::vector<int>& values = _areas[area];
    values.clear();
    for (const std::string& cell : cells) values.push_back(DataUtil::Parse<int>(cell));
  });
  for (int number = 0; const std::string& column : rows.Columns()) _columns[column] = number++;
}

int OnlineGameRwdCfgData::GetParamIdx(const std::string& paramName) const {
  const auto column = _columns.find(paramName);
  return column == _columns.end() ? -1 : column->second;
}
int OnlineGameRwdCfgData::GetParamValue(int area, const std::string& paramName) const {
  const int column = GetParamIdx(paramName);
  const auto values = _areas.find(area);
  // A row may be shorter than the header; a column beyond its end counts as 0.
  return column < 0 || values == _areas.end() || column >= std::ssize(values->second) ? 0 : values->second[column];
}
