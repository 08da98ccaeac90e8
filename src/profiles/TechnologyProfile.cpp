/*
 * Holds the technology levels of each plane and raises them one step at a time. Load replaces the
 * whole table, the queries read it, and UpgradeTechnology writes the new level ahead of the
 * server's answer, then calls Restore if the server refuses.
 */
#include "profiles/TechnologyProfile.h"

#include "config/CfgDataCollection.h"
#include "config/refits/TechCfgData.h"
#include "config/refits/TechLimitCfgData.h"
#include "core/events/Messenger.h"
#include "engine/asset/Json.h"
#include "engine/object/Clock.h"
#include "engine/text/Text.h"
#include "profiles/CompatibleHelper.h"
#include "profiles/PlaneProfile.h"
#include "profiles/ResHelper.h"
#include "server/GameWatchdog.h"
#include "server/ProfileMgr.h"

void TechnologyProfile::Load(const std::string& jsonContent) {
  _levels.clear();
  const Value planes = Json::Parse(jsonContent);
  for (const auto& [plane, levels] : planes.Entries()) {
    // A plane's key may be its number or its code: "12" is taken as 12, and other text goes
    // through CompatibleHelper.
    const int id = ParseNumber<int>(plane.Text).value_or(CompatibleHelper::PlaneCode2Id(plane.Text));
    if (levels.IsDictionary()) _levels[id] = ReadNumbered<int>(levels);
  }
  Messenger::Broadcast("TechnologyUpdate");
}

std::map<int, int> TechnologyProfile::GetTechRecordDic(int planeId) const {
  const auto levels = _levels.find(planeId);
  return levels == _levels.end() ? std::map<int, int>() : levels->second;
}
// A plane or technology without a record is at level 0.
int TechnologyProfile::GetTechLevel(int planeId, int techId) const {
  const auto levels = GetTechRecordDic(planeId);
  const auto level = levels.find(techId);
  return level == levels.end() ? 0 : level->second;
}

static int MaxLevel(int planeId, int techId) {
  return CfgDataCollection::GetTechLimitCfgData()->GetPlaneTechnologyMaxLevel(planeId, techId);
}
bool TechnologyProfile::IsFullTech(int planeId) const {
  const auto tree = CfgDataCollection::GetTechCfgData()->GetPlaneTechList(planeId);
  // An empty tree must be ruled out first, since all_of is true for an empty list.
  return !tree.empty() && std::ranges::all_of(tree, [&](int techId) {
    return GetTechLevel(planeId, techId) >= MaxLevel(planeId, techId);
  });
}
int TechnologyProfile::GetFullTechCount() const {
  const auto isFull = [&](int planeId) { return IsFullTech(planeId); };
  return static_cast<int>(std::ranges::count_if(ProfileMgr::PlaneProfile()->OwnerPlanes(), isFull));
}

void TechnologyProfile::UpgradeTechnology(int planeId, int techId) {
  const int level = GetTechLevel(planeId, techId);
  // At the top level nothing is requested, and what was paid goes back.
  if (level >= MaxLevel(planeId, techId)) return ResHelper::GiveBack();
  // Raised before the request, so that readers see the new level while the answer is on its way.
  _levels[planeId][techId] = level + 1;
  ResHelper::RequestPurchase("UpgradeTechnology", {planeId, techId})
      .Then([self = Ref(this)](const JsonRPCResult& reply) {
        if (!reply.Success()) return self->Restore();
        Messenger::Broadcast("TechUpgradeSuccess");
        GameWatchdog::RefreshAchievementDelay(Clock::Frame());
      });
}
