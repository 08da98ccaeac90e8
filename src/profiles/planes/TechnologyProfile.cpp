/*
 * Holds the technology levels by plane and technology, and answers how complete a plane is.
 * Loading replaces all levels and then announces it, while an upgrade writes the new level before
 * the server has answered. Completeness compares these levels with the configured limits, and the
 * count covers only planes that the plane profile lists as owned.
 */
#include "profiles/planes/TechnologyProfile.h"

#include "config/CfgDataCollection.h"
#include "config/refits/TechCfgData.h"
#include "config/refits/TechLimitCfgData.h"
#include "core/data/Find.h"
#include "core/events/Messenger.h"
#include "engine/asset/Json.h"
#include "engine/object/Clock.h"
#include "engine/text/Text.h"
#include "profiles/goods/ResHelper.h"
#include "profiles/planes/PlaneProfile.h"
#include "profiles/records/CompatibleHelper.h"
#include "server/calls/AsyncJsonRPC.h"
#include "server/player/GameWatchdog.h"
#include "server/player/ProfileMgr.h"

void TechnologyProfile::Load(const std::string& jsonContent) {
  _levels.clear();
  const Value planes = Json::Parse(jsonContent);
  for (const auto& [plane, levels] : planes.Entries()) {
    const int id = ParseNumber<int>(plane.Text).value_or(CompatibleHelper::PlaneCode2Id(plane.Text));
    if (levels.IsDictionary()) _levels[id] = ReadNumbered<int>(levels);
  }
  Messenger::Broadcast("TechnologyUpdate");
}

const std::map<int, int>& TechnologyProfile::GetTechRecordDic(int planeId) const { return Find(_levels, planeId); }
int TechnologyProfile::GetTechLevel(int planeId, int techId) const { return Find(GetTechRecordDic(planeId), techId); }

bool TechnologyProfile::IsFullTech(int planeId) const {
  const auto tree = CfgDataCollection::Get<TechCfgData>()->GetPlaneTechList(planeId);
  const auto& limits = CfgDataCollection::Get<TechLimitCfgData>()->GetPlaneTechnologyLimit(planeId);
  // Limits of technologies outside the plane's tree are ignored. With tree {1, 2} and limits 5, 3
  // and 4 for 1, 2 and 9, levels 5 and 3 are enough. A plane without a tree is never full.
  return !tree.empty() && std::ranges::none_of(limits, [&](const TechnologyLimit& limit) {
    return std::ranges::count(tree, limit.Id) && GetTechLevel(planeId, limit.Id) < limit.MaxLevel;
  });
}
int TechnologyProfile::GetFullTechCount() const {
  const auto isFull = [&](int planeId) { return IsFullTech(planeId); };
  return static_cast<int>(std::ranges::count_if(ProfileMgr::Get<PlaneProfile>()->OwnerPlanes(), isFull));
}

void TechnologyProfile::UpgradeTechnology(int planeId, int techId) {
  const int level = GetTechLevel(planeId, techId);
  const auto& limits = CfgDataCollection::Get<TechLimitCfgData>();
  if (level >= limits->GetPlaneTechnologyMaxLevel(planeId, techId)) return ResHelper::GiveBack();
  // Raised before the request, so a quick second call builds on it: at level 4 of 5 the first call
  // makes it 5, and the second gives the price back. The success handler therefore has no level
  // left to set.
  _levels[planeId][techId] = level + 1;
  const auto call = ResHelper::RequestPurchase("UpgradeTechnology", {planeId, techId}, Ref(this));
  AsyncJsonRPC::OnRequestSuccess(call, [](const JsonRPCResult&) {
    Messenger::Broadcast("TechUpgradeSuccess");
    GameWatchdog::RefreshAchievementDelay(Clock::Frame());
  });
}
