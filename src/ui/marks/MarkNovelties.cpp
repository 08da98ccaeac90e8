#include "config/CfgDataCollection.h"
#include "config/economy/ResExchangeCfgData.h"
#include "config/planes/PlaneEtcInfoCfgData.h"
#include "config/refits/CoatCfgData.h"
#include "platform/IAPProductCfgData.h"
#include "profiles/goods/IAPRecordProfile.h"
#include "profiles/goods/RepositoryProfile.h"
#include "profiles/planes/PlaneProfile.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/ProfileMgr.h"
#include "ui/marks/MarkManager.h"
#include "ui/marks/SeenProfile.h"

// What has come since the player last looked. His stored settings have lists of the ids that were there then. A list
// that can't be read counts as empty.

namespace UIMark {

static bool HasNew(const char* storeKey, const List& ids) {
  return ProfileMgr::Get<SeenProfile>()->HasNew(storeKey, ids);
}
/// Remembers that the player has seen all that is there now.
static void See(const char* storeKey, const List& ids) {
  if (HasNew(storeKey, ids)) ProfileMgr::Get<SeenProfile>()->Set(storeKey, ids);
}
/// The same for what may be away for a while: when it comes back, it isn't new again.
static void SeeForGood(const char* storeKey, const List& ids) {
  List seen = ProfileMgr::Get<SeenProfile>()->Get(storeKey).Items();
  std::ranges::copy_if(ids, std::back_inserter(seen), [=](const Value& id) { return HasNew(storeKey, {id}); });
  See(storeKey, seen);
}

// ---------------------------------------------------------------- the shop and the repository

constexpr const char *kProps = "LastStoreProps", *kCoats = "LastStoreCoats", *kItems = "LastStoreRepos";

bool MarkManager::HasDiamondOffer() {
  return std::ranges::any_of(
      CfgDataCollection::Get<IAPProductCfgData>()->Take(IAP::IAPType::Diamond), [](const auto& pack) {
        return ProfileMgr::Get<IAPRecordProfile>()->HasDiamondFirstPurchaseReward(pack->primaryKey);
      });
}
void MarkManager::InitDiamondMark() {
  if (!HasDiamondOffer()) ProfileMgr::Prefs().DeleteKey("StoreDiamondOffer");
}

static List PropsForSale() {
  List ids;
  for (const auto& prop : CfgDataCollection::Get<StorePropCfgData>()->DataList) ids.push_back(prop->id);
  return ids;
}
bool MarkManager::HasNewPropStore() { return HasNew(kProps, PropsForSale()); }
void MarkManager::StoreProp() { SeeForGood(kProps, PropsForSale()); }

static List CoatsForSale() {
  List ids;
  for (const auto& coat : CfgDataCollection::Get<CoatCfgData>()->GetCoatEtcInfoByType(CoatType::ForSale))
    ids.push_back(coat->id);
  return ids;
}
bool MarkManager::HasNewCoatStore() { return HasNew(kCoats, CoatsForSale()); }
void MarkManager::StoreCoat() { See(kCoats, CoatsForSale()); }

bool MarkManager::HasNewReposStore() {
  return std::ranges::any_of(ProfileMgr::Get<RepositoryProfile>()->GetAllRes(), &IsNewReposItem, &RepositoryRes::id);
}
bool MarkManager::IsNewReposItem(const std::string& id) { return HasNew(kItems, {id}); }
void MarkManager::StoreRepos(const std::string& id) { SeeForGood(kItems, {id}); }

// ---------------------------------------------------------------- activities: new again in each period

constexpr const char* kActivities = "LastOA";

bool MarkManager::IsNewOa(const std::string& id, int periodId) {
  return ProfileMgr::Get<SeenProfile>()->Get(kActivities)[id].To<int>() != periodId;
}
void MarkManager::StoreOa(const std::string& id, int periodId) {
  if (!IsNewOa(id, periodId)) return;
  Dictionary seen = ProfileMgr::Get<SeenProfile>()->Get(kActivities).Entries();
  seen.Set(id, periodId);
  ProfileMgr::Get<SeenProfile>()->Set(kActivities, seen);
}

// ---------------------------------------------------------------- planes to go into battle with

constexpr const char* kPlanes = "LastCanChoosePlanes";

bool MarkManager::IsNewCanChoosePlane(int planeId) { return HasNew(kPlanes, {planeId}); }
bool MarkManager::HasNewCanChoosePlane(PlaneCategory cat) {
  return std::ranges::any_of(ProfileMgr::Get<PlaneProfile>()->OwnerPlanes(), [=](int plane) {
    const bool counts =
        cat == PlaneCategory::None || CfgDataCollection::Get<PlaneEtcInfoCfgData>()->GetPlaneCategory(plane) == cat;
    return counts && IsNewCanChoosePlane(plane);
  });
}
void MarkManager::StoreCurrentCanChoosePlanes() {
  const auto& planes = ProfileMgr::Get<PlaneProfile>()->OwnerPlanes();
  See(kPlanes, List(planes.begin(), planes.end()));
}

}  // namespace UIMark
