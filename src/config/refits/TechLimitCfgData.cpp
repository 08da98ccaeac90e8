#include "config/refits/TechLimitCfgData.h"

#include "config/CfgRows.h"

void TechLimitCfgData::LoadConfig() {
  _dataList.clear();
  CfgRows("technologyLimit").Each<int>([&](int planeId, const Value& row) {
    if (!row.IsDictionary()) row.ThrowCast("Dictionary");
    for (const auto& [techId, level] : row.Entries()) {
      _dataList.push_back({DataUtil::Parse<int>(techId.Text), planeId, FromValue<int>(level)});
    }
  });
  _techIconNameDic.clear();
  CfgRows("techIconName").Each<int>([&](int id, const Value& icon) { _techIconNameDic[id] = icon.Text(); });
}

std::vector<TechnologyLimit> TechLimitCfgData::GetPlaneTechnologyLimit(int planeId) const {
  std::vector<TechnologyLimit> limits;
  std::ranges::copy_if(_dataList, std::back_inserter(limits), [&](const auto& row) { return row.PlaneId == planeId; });
  return limits;
}
std::optional<TechnologyLimit> TechLimitCfgData::GetPlaneTechnologyLimit(int planeId, int techId) const {
  const auto limit = std::ranges::find_if(
      _dataList, [&](const TechnologyLimit& row) { return row.PlaneId == planeId && row.Id == techId; });
  return limit == _dataList.end() ? std::nullopt : std::optional(*limit);
}
int TechLimitCfgData::GetPlaneTechnologyMaxLevel(int planeId, int techId) const {
  return GetPlaneTechnologyLimit(planeId, techId).value_or(TechnologyLimit()).MaxLevel;
}

std::string TechLimitCfgData::GetTechIconName(int techID) const {
  const auto icon = _techIconNameDic.find(techID);
  if (icon != _techIconNameDic.end()) return icon->second;
  Log::Error("Technology " + std::to_string(techID) + "  not config icon ");
  return std::to_string(techID);
}
