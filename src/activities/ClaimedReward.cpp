#include "activities/ClaimedReward.h"

#include "config/CfgDataCollection.h"
#include "config/refits/CoatCfgData.h"
#include "hangar/Han.h"
#include "platform/GameAnalysis.h"
#include "profiles/goods/OwnAvatarProfile.h"
#include "profiles/planes/CoatProfile.h"
#include "profiles/planes/PlaneProfile.h"
#include "server/player/ProfileMgr.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/PageParam.h"

/// None when no plane is among them.
static std::optional<int> PlaneIn(const std::vector<ChestRewardResponseItem>& items) {
  for (const auto& item : items) {
    if (const auto planeId = ChestRewardResponseItem::PlaneOf(item.resId)) return planeId;
  }
  return {};
}

bool ClaimedReward::IsOwned(const std::string& resId) {
  if (const auto planeId = ChestRewardResponseItem::PlaneOf(resId)) {
    return ProfileMgr::Get<PlaneProfile>()->ContainsPlane(*planeId);
  }
  if (ChestRewardResponseItem::FrameOf(resId)) {
    return ProfileMgr::Get<OwnAvatarProfile>()->IsBoxOwn(resId.substr(resId.find('_') + 1));
  }
  const auto coatId = ChestRewardResponseItem::CoatOf(resId);
  const auto coat = coatId ? CfgDataCollection::Get<CoatCfgData>()->GetCoatEtcInfo(*coatId) : nullptr;
  return coat && ProfileMgr::Get<CoatProfile>()->IsCoatAvailable(coat->plane, *coatId);
}

ClaimedReward::ClaimedReward(std::vector<ChestRewardResponseItem> items) : Items(std::move(items)) {
  for (auto& item : Items) item.extra = IsOwned(item.resId);
  const auto planeId = PlaneIn(Items);
  _hasPlane = planeId && ProfileMgr::Get<PlaneProfile>()->ContainsPlane(*planeId);
}

void ClaimedReward::Show(const char* source, bool oneByOne) const {
  if (const auto planeId = PlaneIn(Items)) Han::NotifyNewPlaneParticleReady(*planeId, _hasPlane);
  PageMgr::ShowPopPage("PopPage_ShowReward", PageParam::Hash("rewardList", Items, "detail", source, "Convert",
                                                             _hasPlane, "needAnim", oneByOne));
}

void ClaimedReward::ShowInHub() const {
  if (!PageMgr::IsPageActice("Task_DailyActivePage")) return;
  GA::GameAnalysis::ActivityTotalRwd(Items);
  Show();
}
