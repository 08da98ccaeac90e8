/*
 * Loads the highest level of each technology per plane, and the icon names by technology. The
 * lookups build on each other: the plane's list, then one limit in it, then its level alone.
 */
#include "config/refits/TechLimitCfgData.h"

#include "config/CfgRows.h"
#include "core/data/Find.h"

void TechLimitCfgData::LoadConfig() {
  _limits.clear();
  CfgRows("technologyLimit").Each<int>([&](int planeId, const Value& row) {
    // A row of another kind stops the load here, with the limits already cleared.
    if (!row.IsDictionary()) row.ThrowCast("Dictionary");
    for (const auto& [techId, level] : row.Entries()) {
      _limits[planeId].push_back({DataUtil::Parse<int>(techId.Text), planeId, FromValue<int>(level)});
    }
  });
  _techIconNameDic.clear();
  CfgRows("techIconName").Each<int>([&](int id, const Value& icon) { _techIconNameDic[id] = icon.Text(); });
}

const std::vector<TechnologyLimit>& TechLimitCfgData::GetPlaneTechnologyLimit(int planeId) const {
  // The reference leads into the table, so it must not be kept across `LoadConfig`, which clears
  // the lists.
  return Find(_limits, planeId);
}
std::optional<TechnologyLimit> TechLimitCfgData::GetPlaneTechnologyLimit(int planeId, int techId) const {
  const auto& limits = GetPlaneTechnologyLimit(planeId);
  const auto limit = std::ranges::find(limits, techId, &TechnologyLimit::Id);
  return limit == limits.end() ? std::nullopt : std::optional(*limit);
}
int TechLimitCfgData::GetPlaneTechnologyMaxLevel(int planeId, int techId) const {
  // A missing limit is replaced by a default one, whose highest level is 0.
  return GetPlaneTechnologyLimit(planeId, techId).value_or(TechnologyLimit()).MaxLevel;
}

std::string TechLimitCfgData::GetTechIconName(int techID) const {
  const auto icon = _techIconNameDic.find(techID);
  if (icon != _techIconNameDic.end()) return icon->second;
  Log::Error("Technology " + std::to_string(techID) + "  not config icon ");
  return std::to_string(techID);
}
