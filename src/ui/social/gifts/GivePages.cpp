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

void GivePage::OnCreate() {
  PlaneFilterPage::OnCreate();
  _goods = Candidates();
}
void GivePage::OnBringIn() {
  PlaneFilterPage::OnBringIn();
  Messenger::Broadcast("MSG_PageBringIn", PageName);
}
std::vector<int> GivePage::GoodsForSale() const { return _goods; }

// ---------------------------------------------------------------- planes

/// Those that are sold by offers, as long as the offer has not run out.
std::vector<int> Give_PlanePage::Candidates() const {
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

CollectionBase& Give_PlanePage::Rows() { return PlaneList; }
void Give_PlanePage::ShowGoods(int place, int planeId) {
  const auto plane = CfgDataCollection::Get<PlaneEtcInfoCfgData>()->GetPlaneEtcInfo(planeId);
  const auto row = UIBindingHelper::GetItem(place, PlaneList);
  row->Fill(planeId, "coinF", plane->GifPri);
  row->PriceLabel = LanguageManager::GetValue("Give");
}
void Give_PlanePage::Choose(Ref<ItemContext> plane) {
  PageMgr::ShowPopPage("PopPage_GivePlane", PageParam::Hash("planeId", plane.As<HypermarketPlaneItem>()->planeId));
}

// ---------------------------------------------------------------- coats

std::vector<int> Give_CoatPage::Candidates() const { return Hypermarket_CoatPage::CoatsForSale(); }
CollectionBase& Give_CoatPage::Rows() { return CoatList; }
void Give_CoatPage::ShowGoods(int place, int coatId) {
  const auto coat = CfgDataCollection::Get<CoatCfgData>()->GetCoatEtcInfo(coatId);
  const auto row = UIBindingHelper::GetItem(place, CoatList);
  row->Fill(*coat, "coinF", coat->giftPrice);
  row->PriceLabel = LanguageManager::GetValue("Give");
}
void Give_CoatPage::Choose(Ref<ItemContext> coat) {
  PageMgr::ShowPopPage("PopPage_GiveCoat", PageParam::Hash("coatId", coat.As<HypermarketCoatItem>()->id));
}

}  // namespace TarnGUI
