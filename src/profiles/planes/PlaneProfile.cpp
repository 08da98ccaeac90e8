/*
 * Keeps the ids of the player's planes as the server lists them, and the planes picked from them
 * for the modes. Loading replaces the owned list, and ownership tests, purchases and choices all
 * consult it, so it has to be filled before choices are restored or changed. A setter first swaps
 * a plane that isn't owned for a substitute, then stores the result here and hands the same value
 * to the local user profile. Purchases go through the server, and their success handler leaves the
 * owned list as it is.
 */
#include "profiles/planes/PlaneProfile.h"

#include "config/CfgDataCollection.h"
#include "config/planes/PlaneEtcInfoCfgData.h"
#include "core/events/Messenger.h"
#include "engine/asset/Json.h"
#include "engine/object/Clock.h"
#include "engine/text/Text.h"
#include "hangar/Han.h"
#include "platform/GameAnalysis.h"
#include "profiles/goods/ResHelper.h"
#include "profiles/records/CompatibleHelper.h"
#include "server/calls/AsyncJsonRPC.h"
#include "server/player/GameWatchdog.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/ProfileMgr.h"
#include "text/LanguageManager.h"
#include "text/LocalizeUtils.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/TipsMar.h"

// ---------------------------------------------------------------- what he owns

void PlaneProfile::Load(const std::string& jsonContent) {
  // The old list goes even when the new answer is no list. `HasPlane` is then false just as for a
  // newcomer, and only `IsTold` tells the two cases apart.
  _ownerPlanes.clear();
  const Value planes = Json::Parse(jsonContent);
  if (planes.Kind() == ValueKind::List) {
    for (const Value& plane : planes.Items()) {
      const std::string name = plane.Text();
      // An entry may be a number or a plane code: "101" gives 101, and other text takes the id
      // from `PlaneCode2Id`. Ids that fail `IsValidPlane` are left out.
      const int id = ParseNumber<int>(name).value_or(CompatibleHelper::PlaneCode2Id(name));
      if (CfgDataCollection::Get<PlaneEtcInfoCfgData>()->IsValidPlane(id)) _ownerPlanes.push_back(id);
    }
  }
  GameWatchdog::RefreshAchievementDelay(Clock::Frame());
}

bool PlaneProfile::IsTold() const { return Json::Parse(GetJsonContent()).Kind() == ValueKind::List; }
bool PlaneProfile::OwnsNone() const { return IsTold() && Json::Parse(GetJsonContent()).Size() == 0; }

bool PlaneProfile::ContainsPlane(int planeId) const { return std::ranges::count(_ownerPlanes, planeId); }
// Walks the planes of the category and not the owned list, so a plane that the server named twice
// still counts once.
int PlaneProfile::GetOwnedPlaneCount(PlaneCategory category) const {
  const auto planes = CfgDataCollection::Get<PlaneEtcInfoCfgData>()->GetPlaneList(category);
  return static_cast<int>(std::ranges::count_if(planes, [&](int planeId) { return ContainsPlane(planeId); }));
}

// ---------------------------------------------------------------- what he can get

PlaneState PlaneProfile::GetPlaneState(int planeId) const {
  const auto& planes = CfgDataCollection::Get<PlaneEtcInfoCfgData>();
  // The order decides: an owned plane is `Owner` even if it is also unlocked, and buying early is
  // only considered for a plane that is still locked.
  if (ContainsPlane(planeId)) return PlaneState::Owner;
  if (planes->IsPlaneUnlocked(planeId)) return PlaneState::Unlocked;
  return planes->CanAdvanceBuy(planeId) ? PlaneState::BuyEarly : PlaneState::Locked;
}

void PlaneProfile::PurchaseNormalPlane(int planeId) {
  Messenger::Broadcast("PurchaseNormalPlane", planeId);
  const PlaneState state = GetPlaneState(planeId);
  // Owned and locked planes end here. The price was taken before the call, so refusing must return
  // it. The event above has already gone out by then.
  if (state != PlaneState::Unlocked && state != PlaneState::BuyEarly) return ResHelper::GiveBack();

  const int flag = state == PlaneState::Unlocked ? 1 : 2;
  const auto call = ResHelper::RequestPurchase("PurchaseNormalPlane", {planeId, flag});
  AsyncJsonRPC::OnRequestSuccess(call, [=](const JsonRPCResult&) {
    TipsMar::Create(LanguageManager::GetValue("YouGetPlane", LocalizeUtils::GetPlaneName(planeId)),
                    TipsType::CommonBuy);
    Han::NotifyNewPlaneParticleReady(planeId, false);
    PageMgr::Hide("Hypermarket_Plane_BuyPage");
    const auto plane = CfgDataCollection::Get<PlaneEtcInfoCfgData>()->GetPlaneEtcInfo(planeId);
    GA::GameAnalysis::GA_PurchasePlane(plane->Price, planeId, flag);
  });
}

// ---------------------------------------------------------------- what he flies

bool PlaneProfile::IsSelectedPlane(int planeId) const {
  return planeId == CurrentPlane || planeId == Plane2 || planeId == Plane3;
}

// The setters and `RestoreSelected` filter through this. If 12 isn't owned, `Owned(12)` gives 0
// and `Owned(12, 101)` gives 101.
int PlaneProfile::Owned(int planeId, int otherwise) const { return ContainsPlane(planeId) ? planeId : otherwise; }

void PlaneProfile::SetCurrentPlane(int planeId) {
  ProfileMgr::LocalUserProfile()->SetCurrentPlane(CurrentPlane = Owned(planeId, BASE_PLANE));
}
void PlaneProfile::SetPlane1(int planeId) { ProfileMgr::LocalUserProfile()->SetPlane1(Plane1 = Owned(planeId)); }
void PlaneProfile::SetPlane2(int planeId) { ProfileMgr::LocalUserProfile()->SetPlane2(Plane2 = Owned(planeId)); }
void PlaneProfile::SetPlane3(int planeId) { ProfileMgr::LocalUserProfile()->SetPlane3(Plane3 = Owned(planeId)); }
void PlaneProfile::SetPracticePlane1(int planeId) {
  ProfileMgr::LocalUserProfile()->SetPracticePlane1(PracticePlane1 = Owned(planeId));
}
void PlaneProfile::SetPracticePlane2(int planeId) {
  ProfileMgr::LocalUserProfile()->SetPracticePlane2(PracticePlane2 = Owned(planeId));
}
void PlaneProfile::SetPracticePlane3(int planeId) {
  ProfileMgr::LocalUserProfile()->SetPracticePlane3(PracticePlane3 = Owned(planeId));
}
void PlaneProfile::SetExercisePlane(int planeId) {
  ProfileMgr::LocalUserProfile()->SetExercisePlane1(ExercisePlane = Owned(planeId));
}
void PlaneProfile::SetFreeFlyPlane(int planeId) {
  ProfileMgr::LocalUserProfile()->SetFreeFlyPlane(FreeFlyPlane = Owned(planeId));
}

// An empty place holds 0, which counts as not owned, so it is filled as well. The basic plane
// passes the setter's own check too: if it isn't owned either, the place ends up at 0.
void PlaneProfile::TrimInvalidSelected() {
  const int basic = CfgDataCollection::Get<PlaneEtcInfoCfgData>()->GetBasicPlane();
  if (!ContainsPlane(Plane2)) SetPlane2(basic);
  if (!ContainsPlane(Plane3)) SetPlane3(basic);
}

// Needs the owned planes to be loaded, or else each choice falls back to its substitute. The
// fields are assigned directly, because the setters would also pass the substitutes on to the
// local user profile.
void PlaneProfile::RestoreSelected() {
  const auto prefs = ProfileMgr::LocalUserProfile()->Prefs;
  CurrentPlane = Owned(prefs->GetInt("CurrentPlane", BASE_PLANE), BASE_PLANE);
  // The preferences are looked up by exactly these spellings, which differ from the field names in
  // places. A changed key would no longer find the choice stored under the old one.
  for (const auto& [plane, key] : {std::pair(&Plane1, "Plane1"),
                                   {&Plane2, "Plane2"},
                                   {&Plane3, "Plane3"},
                                   {&PracticePlane1, "PractivePlane1"},
                                   {&PracticePlane2, "PractivePlane2"},
                                   {&PracticePlane3, "PractivePlane3"},
                                   {&ExercisePlane, "ExercisePlane1"},
                                   {&FreeFlyPlane, "FreeFlyPlane"}}) {
    *plane = Owned(prefs->GetInt(key));
  }
}
