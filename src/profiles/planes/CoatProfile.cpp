/*
 * Joins the coats that the server says were bought with the one that each plane starts with, and
 * lets the player buy, wear and look at them. Questions of ownership go through `GetOwnedCosts`.
 * The server's text fills `_bought`, while the coat worn and the coats already looked at are kept
 * in the preferences of this device.
 */
#include "profiles/planes/CoatProfile.h"

#include "battle/presentation/effects/small/ParticleControllerUtil.h"
#include "config/CfgDataCollection.h"
#include "config/refits/CoatCfgData.h"
#include "core/data/Find.h"
#include "core/events/Messenger.h"
#include "engine/asset/Json.h"
#include "platform/GameAnalysis.h"
#include "profiles/goods/ResHelper.h"
#include "profiles/planes/PlaneProfile.h"
#include "server/calls/AsyncJsonRPC.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/ProfileMgr.h"
#include "text/LanguageManager.h"
#include "text/LocalizeUtils.h"
#include "ui/lobby/MainPage.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/TipsMar.h"

static int FirstCoat(int planeId) { return CfgDataCollection::Get<CoatCfgData>()->GetDefaultCoat(planeId); }

// ---------------------------------------------------------------- what he has

void CoatProfile::Load(const std::string& jsonContent) {
  _bought.clear();
  for (const auto& [planeId, coats] : ReadNumbered<List>(Json::Parse(jsonContent))) {
    for (const Value& coat : coats) {
      // Entries that can't be read as a number are left out.
      if (const auto id = coat.To<int>()) _bought[planeId].push_back(*id);
    }
  }
}

// Each coat appears once, even if the first coat is also among the bought ones: with first coat 7
// and bought 7, 9, 7 the result is 7, 9.
std::vector<int> CoatProfile::GetOwnedCosts(int planeId) const {
  std::vector<int> coats = {FirstCoat(planeId)};
  for (const int coat : Find(_bought, planeId)) {
    if (!std::ranges::count(coats, coat)) coats.push_back(coat);
  }
  return coats;
}
bool CoatProfile::IsCoatAvailable(int planeId, int coatId) const {
  return std::ranges::count(GetOwnedCosts(planeId), coatId) > 0;
}
bool CoatProfile::IsDefaultCoat(int planeId, int coatId) { return coatId == FirstCoat(planeId); }
std::vector<int> CoatProfile::GetAllOwendCoats() const {
  const auto own = ProfileMgr::Get<PlaneProfile>()->OwnerPlanes();
  // A set, because a plane may be both owned and in `_bought`, and its coats should be listed
  // once.
  std::set<int> planes(own.begin(), own.end());
  for (const auto& [plane, coats] : _bought) planes.insert(plane);  // a coat may come before its plane
  std::vector<int> all;
  for (const int plane : planes) std::ranges::copy(GetOwnedCosts(plane), std::back_inserter(all));
  return all;
}

void CoatProfile::PurchaseCoatCommon(int planeId, int coatId) {
  // Shown before the server has agreed. The profile is passed along as `changed`, so that a failed
  // call restores it and the coat goes away again.
  _bought[planeId].push_back(coatId);
  const auto call = ResHelper::RequestPurchase("PurchaseCoatCommon", {planeId, coatId}, Ref(this));
  AsyncJsonRPC::OnRequestSuccess(call, [=, self = Ref(this)](const JsonRPCResult&) {
    TipsMar::Create("PurchasePaintingSuc", TipsType::CommonBuy);
    // Checks ownership anew: if `_bought` has been loaded since without this coat, the plane keeps
    // what it wears.
    self->SetActiveCoat(planeId, coatId, true);
    if (PageMgr::IsPageActice("RefitPage")) {
      ParticleControllerUtil::Play("NewCoat", 0);
    } else {
      TarnGUI::MainPage::RecordNewCoat(coatId);
    }
    const auto coat = CfgDataCollection::Get<CoatCfgData>()->GetCoatEtcInfo(coatId);
    if (coat) GA::GameAnalysis::GA_PurchasePlaneCoat(ResCost(coat->priceType, coat->priceValue), coatId);
  });
}

// ---------------------------------------------------------------- the one that a plane wears

static std::string ChoiceOf(int planeId) { return "_c" + std::to_string(planeId); }

// The stored choice is checked at each reading, so one that the plane does not have, or no longer
// has, gives way to the first coat.
int CoatProfile::GetActiveCoat(int planeId) const {
  const int choice = ProfileMgr::Prefs().GetInt(ChoiceOf(planeId));
  return IsCoatAvailable(planeId, choice) ? choice : FirstCoat(planeId);
}
bool CoatProfile::SetActiveCoat(int planeId, int coatId, bool noTip) {
  if (!IsCoatAvailable(planeId, coatId)) return false;
  ProfileMgr::Prefs().SetInt(ChoiceOf(planeId), coatId);
  if (!noTip) {
    TipsMar::Create(LanguageManager::GetValue("YouChangePainting", LocalizeUtils::GetCoatName(coatId)));
  }
  // Comes after the choice is stored, so that a listener asking `GetActiveCoat` gets the new coat.
  Messenger::Broadcast("UpdateActiveCoat", planeId);
  return true;
}

// ---------------------------------------------------------------- what he has not looked at yet

constexpr const char* kSeen = "OwnCoats";

bool CoatProfile::IsNewOwnCoat(int planeId, int coatId) const {
  if (IsDefaultCoat(planeId, coatId) || !IsCoatAvailable(planeId, coatId)) return false;
  // The stored text lists coats by plane, as in {"12":[3,5]}: there coat 5 of plane 12 has been
  // seen and coat 6 has not. Keys are text, and the ids are compared as text too.
  const Value seen = Json::Parse(ProfileMgr::Prefs().GetString(kSeen));
  return !std::ranges::count(seen[std::to_string(planeId)].Items(), std::to_string(coatId), &Value::Text);
}
bool CoatProfile::HasNewOwnCoat(int planeId) const {
  return std::ranges::any_of(GetOwnedCosts(planeId), [=, this](int coat) { return IsNewOwnCoat(planeId, coat); });
}
void CoatProfile::SetNewOwnCoatChecked(int planeId, int coatId) {
  // Keeps coats that are already listed, not owned or there from the beginning out of the list, so
  // it holds no duplicates.
  if (!IsNewOwnCoat(planeId, coatId)) return;
  Dictionary seen = Json::Parse(ProfileMgr::Prefs().GetString(kSeen)).Entries();
  List coats = seen[std::to_string(planeId)].Items();
  coats.push_back(coatId);
  seen.Set(std::to_string(planeId), coats);
  ProfileMgr::Prefs().SetString(kSeen, Json::Write(seen));
}
