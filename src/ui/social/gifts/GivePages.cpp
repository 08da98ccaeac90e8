#include "ui/social/gifts/GivePages.h"

#include "config/CfgDataCollection.h"
#include "config/planes/PlaneEtcInfoCfgData.h"
#include "config/refits/CoatCfgData.h"
#include "core/events/Messenger.h"
#include "profiles/planes/PushPlaneProfile.h"
#include "server/player/ProfileMgr.h"
#include "server/player/ProfileUtils.h"
#include "text/LanguageManager.h"
#include "ui/pages/PageMgr.h"

namespace TarnGUI {

// ---------------------------------------------------------------- what they share

void GivePage::OnBringIn() {
  PlaneFilterPage::OnBringIn();
  Messenger::Broadcast("MSG_PageBringIn", PageName);
}

// ---------------------------------------------------------------- planes

/// Planes that are sold by offers, except where the player's offer has run out.
static std::vector<int> PlanesToGive() {
  std::vector<int> planes;
  for (const auto& plane : CfgDataCollection::Get<PlaneEtcInfoCfgData>()->GetAllPlaneEtcInfo()) {
    if (plane->AvailableLimit == PlaneAvailableLimit::push && !ProfileUtils::IsSpecialPushPlane(plane->Id) &&
        ProfileUtils::CheckPlaneUnlocked(plane->UnlockType, plane->UnlockArg) &&
        ProfileMgr::Get<PushPlaneProfile>()->GetPlanePushStatus(plane->Id) != PushPlaneProfile::OfferedBefore) {
      planes.push_back(plane->Id);
    }
  }
  return planes;
}

void Give_PlanePage::OnCreate() {
  Init(PlaneList, {this, &Give_PlanePage::RefreshPlaneList}, {this, &Give_PlanePage::PlaneList_OnItemSelect});
  _goods = PlanesToGive();
}
void Give_PlanePage::RefreshPlaneList() { Fill(_goods); }
void Give_PlanePage::ShowGoods(int place, int planeId) {
  const auto plane = CfgDataCollection::Get<PlaneEtcInfoCfgData>()->GetPlaneEtcInfo(planeId);
  const auto row = UIBindingHelper::GetItem(place, PlaneList);
  row->Fill(planeId, "coinF", plane->GifPri);
  row->PriceLabel = LanguageManager::GetValue("Give");
}
void Give_PlanePage::PlaneList_OnItemSelect(Ref<ItemContext> plane) {
  PlaneList.SelectedItem = nullptr;
  PageMgr::ShowPopPage("PopPage_GivePlane", PageParam::Hash("planeId", plane.As<HypermarketPlaneItem>()->planeId));
}

// ---------------------------------------------------------------- coats

void Give_CoatPage::OnCreate() {
  Init(CoatList, {this, &Give_CoatPage::RefreshCoatList}, {this, &Give_CoatPage::CoatList_OnItemSelect});
  _goods = Hypermarket_CoatPage::CoatsForSale();
}
void Give_CoatPage::RefreshCoatList() { Fill(_goods); }
void Give_CoatPage::ShowGoods(int place, int coatId) {
  const auto coat = CfgDataCollection::Get<CoatCfgData>()->GetCoatEtcInfo(coatId);
  const auto row = UIBindingHelper::GetItem(place, CoatList);
  row->Fill(*coat, "coinF", coat->giftPrice);
  row->PriceLabel = LanguageManager::GetValue("Give");
}
void Give_CoatPage::CoatList_OnItemSelect(Ref<ItemContext> coat) {
  CoatList.SelectedItem = nullptr;
  PageMgr::ShowPopPage("PopPage_GiveCoat", PageParam::Hash("coatId", coat.As<HypermarketCoatItem>()->id));
}

}  // namespace TarnGUI
