/*
 * Runs a rotating offer of planes: which are on offer and since when, which were offered before,
 * and which the player has seen. The server's answer fills the present offer, while the two
 * histories come from the device's preferences. When the time is up, `RefreshPushPlane` picks the
 * next planes, makes them current and tells the server, whose next answer replaces them in turn.
 * What a purchase may do follows from the push status, which is worked out from the present offer
 * first and the history second.
 */
#include "profiles/planes/PushPlaneProfile.h"

#include "config/CfgDataCollection.h"
#include "core/events/Messenger.h"
#include "core/time/TimeManager.h"
#include "engine/asset/Json.h"
#include "engine/object/Clock.h"
#include "engine/text/Text.h"
#include "hangar/Han.h"
#include "platform/GameAnalysis.h"
#include "profiles/goods/ResHelper.h"
#include "profiles/planes/PlaneProfile.h"
#include "server/calls/AsyncJsonRPC.h"
#include "server/calls/Client.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/ProfileMgr.h"
#include "server/player/ProfileUtils.h"
#include "server/player/UserProfile.h"
#include "text/LanguageManager.h"
#include "text/LocalizeUtils.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/TipsMar.h"

using Tarn::TimeManager;

// What the device keeps for each player.
static constexpr const char* kEver = "PushPlanes";
static constexpr const char* kSeen = "LastPushPlanes";

// This filters the stored histories as well as the candidates, so a plane that stops being a push
// plane or unlocked also drops out of the histories at the next load.
static bool CanBeOffered(int planeId) {
  const auto& planes = CfgDataCollection::Get<PlaneEtcInfoCfgData>();
  return planes->IsPushPlane(planeId) && planes->IsPlaneUnlocked(planeId);
}

static std::vector<int> LoadPlanes(const char* key) {
  std::vector<int> planes;
  const Value stored = Json::Parse(ProfileMgr::Prefs().GetString(key, "[]"));
  for (const Value& planeId : stored.Items()) {
    if (CanBeOffered(planeId.To(0))) planes.push_back(planeId.To(0));
  }
  return planes;
}
static void SavePlanes(const char* key, const std::vector<int>& planes) {
  ProfileMgr::Prefs().SetString(key, Json::Write(ToValue(planes)));
}

void PushPlaneProfile::LoadProfile(const std::string& jsonContent) {
  _everPushPlanes = LoadPlanes(kEver);
  _lastPushPlanes = LoadPlanes(kSeen);
  // The old offer is set aside for the comparison below. An answer that is no dictionary leaves
  // nothing on offer and the time at 0.
  const std::vector<Offer> before = std::exchange(_current, {});
  _lastPushTime = 0;
  const Value offer = Json::Parse(jsonContent);
  if (offer.IsDictionary()) {
    _lastPushTime = TimeManager::CheckTime(offer.Entries().GetDouble("tm"));
    _lastPushPlane = offer.Entries().GetInt("pl");
    for (const auto& [planeId, bought] : offer["planes"].Entries()) {
      // The keys are plane ids written as text. One that is no number is skipped, and any value
      // but 0 means bought.
      if (const auto id = ParseNumber<int>(planeId.Text)) _current.push_back({*id, bought.To(0) != 0});
    }
  }
  // An offer that has begun here comes back with the server's answer, and is still new.
  const bool isKnown = std::ranges::is_permutation(_current, before, {}, &Offer::PlaneId, &Offer::PlaneId);
  // If 7, 8 and 9 began here and the answer names 9, 7 and 8, nothing is marked and they stay new.
  // A different set, such as the one that arrives at the first load, is marked as seen right away.
  if (!isKnown) CheckNewPushPlane();
}

// ---------------------------------------------------------------- what is on offer

std::vector<int> PushPlaneProfile::GetCurrentPushPlanes() const {
  std::vector<int> planes;
  for (const auto& [planeId, bought] : _current) {
    if (!bought) planes.push_back(planeId);
  }
  return planes;
}

PushPlaneProfile::PushStatus PushPlaneProfile::GetPlanePushStatus(int planeId) const {
  // The present offer has to be asked first, because its planes are entered in the history as soon
  // as it begins and would otherwise read as `OfferedBefore`.
  const auto offer = std::ranges::find(_current, planeId, &Offer::PlaneId);
  if (offer != _current.end()) return offer->Bought ? Bought : OnOffer;
  return std::ranges::count(_everPushPlanes, planeId) ? OfferedBefore : NeverOffered;
}

bool PushPlaneProfile::HasNewPushPlane() const {
  return std::ranges::any_of(GetCurrentPushPlanes(),
                             [&](int planeId) { return !std::ranges::count(_lastPushPlanes, planeId); });
}
void PushPlaneProfile::CheckNewPushPlane() {
  // The seen list is replaced, not extended. After {1, 2} gives way to {3, 4}, plane 1 counts as
  // new again when its turn comes round.
  if (HasNewPushPlane()) SavePlanes(kSeen, _lastPushPlanes = GetCurrentPushPlanes());
}

// ---------------------------------------------------------------- the next offer

double PushPlaneProfile::TimeToNextRefresh() const {
  const auto clock = TimeManager::Inst();
  // For an offer begun on Monday at 20:00, the first term runs out at midnight, and the added day
  // moves the end to Wednesday 0:00, 28 hours after the start.
  const double left = clock->SecondsToDayAfter(_lastPushTime) + TimeManager::SecondsPerDay;

  // No offer is due on the day on which the player begins.
  return clock->IsToday(UserProfile::Inst()->CreateAtTimestamp) ? std::max(left, 1.0) : left;
}

std::vector<Ref<PlaneEtcInfo>> PushPlaneProfile::GetAllCanPushPlane() {
  auto planes = CfgDataCollection::Get<PlaneEtcInfoCfgData>()->GetAllPlaneEtcInfo();
  std::erase_if(planes, [](const auto& plane) {
    return !CanBeOffered(plane->Id) || ProfileUtils::IsSpecialPushPlaneBlocked(plane->Id);
  });
  // A stable sort keeps planes of equal `PushOrder` in catalogue order, so that the round runs the
  // same way each time.
  std::ranges::stable_sort(planes, {}, [](const auto& plane) { return plane->PushOrder; });
  return planes;
}
std::vector<int> PushPlaneProfile::SelectCurrentPushPlanes(std::vector<Ref<PlaneEtcInfo>> candidates, int lastPlane) {
  const auto last = std::ranges::find(candidates, lastPlane, [](const auto& plane) { return plane->Id; });
  // With candidates 11 to 15 and last plane 13, the order becomes 14, 15, 11, 12, 13. A last plane
  // that isn't among them leaves the order as it is, and the round starts at the front.
  if (last != candidates.end()) std::ranges::rotate(candidates, last + 1);

  constexpr size_t kMost = 3;
  std::vector<int> offer;
  for (const auto& plane : candidates) {
    // Owned planes are passed over only after the rotation: the last plane may have been bought
    // since, yet it still marks where to go on. If 14 is owned in the example above, the offer is
    // 15, 11, 12.
    if (offer.size() < kMost && !ProfileMgr::Get<PlaneProfile>()->ContainsPlane(plane->Id)) offer.push_back(plane->Id);
  }
  return offer;
}

void PushPlaneProfile::RefreshPushPlane() {
  if (TimeToNextRefresh() > 0) return;
  // The time is set even if no plane is found, so the search isn't repeated at each call.
  // `_lastPushPlane` then keeps its value, and the round goes on from there later.
  _lastPushTime = TimeManager::Inst()->ServerTimestamp();
  const std::vector<int> offer = SelectCurrentPushPlanes(GetAllCanPushPlane(), _lastPushPlane);
  if (!offer.empty()) _lastPushPlane = offer.back();
  // The planes of the offer that ends may come from the server, or from another device.
  std::vector<int> known = GetCurrentPushPlanes();
  std::ranges::copy(offer, std::back_inserter(known));
  for (const int planeId : known) {
    if (!std::ranges::count(_everPushPlanes, planeId)) _everPushPlanes.push_back(planeId);
  }
  // Only now may the old offer go, since its unbought planes had to be copied into the history
  // first. The new one is not marked as seen here.
  _current.clear();
  for (const int planeId : offer) _current.push_back({planeId});
  SavePlanes(kEver, _everPushPlanes);
  Client::Tell("RefreshPushPlane", {Json::Write(ToValue(offer))});
}

// ---------------------------------------------------------------- buying

void PushPlaneProfile::PurchasePushPlane(int planeId) {
  const int status = GetPlanePushStatus(planeId);
  const auto plane = CfgDataCollection::Get<PlaneEtcInfoCfgData>()->GetPlaneEtcInfo(planeId);
  const bool isPushed = plane && plane->AvailableLimit == PlaneAvailableLimit::push;
  if (!isPushed) Log::Error("不是推送飞机, 不可以推送方式购买");
  // A plane missing from the catalogue also counts as not pushed, so it is refused here and
  // `plane` is not null further down. The price goes back in each refused case.
  if (!isPushed || (status != OnOffer && status != OfferedBefore)) return ResHelper::GiveBack();

  // The status travels as its number, 1 on offer or 3 offered before, so the enum's values are
  // part of the request.
  const auto call = ResHelper::RequestPurchase("PurchasePushPlane", {planeId, status});
  AsyncJsonRPC::OnRequestSuccess(call, [=, self = Ref(this)](const JsonRPCResult&) {
    for (Offer& offer : self->_current) offer.Bought |= offer.PlaneId == planeId;
    if (status == OnOffer) std::erase(self->_everPushPlanes, planeId);
    TipsMar::Create(LanguageManager::GetValue("YouGetPlane", LocalizeUtils::GetPlaneName(planeId)),
                    TipsType::CommonBuy);
    Han::NotifyNewPlaneParticleReady(planeId, false);
    PageMgr::Hide("Hypermarket_Plane_BuyPage");
    Messenger::Broadcast("UpdateActiveCoat", planeId);
    GA::GameAnalysis::GA_PurchasePlane(plane->Price, planeId, 1);
  });
}
