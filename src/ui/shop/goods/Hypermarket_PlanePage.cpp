#include "ui/shop/goods/Hypermarket_PlanePage.h"

#include "config/CfgDataCollection.h"
#include "config/planes/PlaneEtcInfoCfgData.h"
#include "config/refits/CoatCfgData.h"
#include "core/time/TimeFormatter.h"
#include "profiles/planes/PlaneProfile.h"
#include "profiles/planes/PushPlaneProfile.h"
#include "server/player/ProfileMgr.h"
#include "text/LanguageManager.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"
#include "ui/pages/PageMgr.h"

namespace TarnGUI {

// ---------------------------------------------------------------- a plane

void HypermarketPlaneItem::Fill(int plane, const std::string& cost, int price) {
  ShowPlane(plane, CfgDataCollection::Get<CoatCfgData>()->GetDefaultCoat(plane));
  ShowPrice(cost, price);
  costId = cost;
  PriceIconScale = UIDataUtils::GetIconScale(cost);
}

// ---------------------------------------------------------------- opening and closing

void Hypermarket_PlanePage::OnCreate() {
  Init(PlaneItemList, {this, &Hypermarket_PlanePage::RefreshPlaneList},
       {this, &Hypermarket_PlanePage::PlaneItemList_OnItemSelect});
}
void Hypermarket_PlanePage::OnBringIn() {
  PlaneFilterPage::OnBringIn();
  isRequestRefreshPushPlane = false;
  CallWhileOpen(&Hypermarket_PlanePage::UpdatePerSec, 1, 1);
}

// ---------------------------------------------------------------- the list

/// Planes on offer come first, then lower classes, then newer planes.
void Hypermarket_PlanePage::RefreshPlaneList() {
  const auto offers = ProfileMgr::Get<PushPlaneProfile>();
  const auto& catalogue = CfgDataCollection::Get<PlaneEtcInfoCfgData>();
  std::vector<int> planes = offers->GetCurrentPushPlanes();
  for (const int planeId : offers->GetEverPushPlanes()) {
    if (ProfileMgr::Get<PlaneProfile>()->ContainsPlane(planeId) || std::ranges::count(planes, planeId)) continue;
    planes.push_back(planeId);
  }
  std::erase_if(planes, [&](int planeId) { return !catalogue->IsPushPlane(planeId); });  // others have no price here
  std::ranges::sort(planes, {}, [&](int planeId) {
    return std::tuple(offers->GetPlanePushStatus(planeId) != PushPlaneProfile::OnOffer,
                      catalogue->GetPlaneCategory(planeId), -planeId);
  });
  Fill(planes);
}

void Hypermarket_PlanePage::ShowGoods(int place, int planeId) {
  const auto plane = CfgDataCollection::Get<PlaneEtcInfoCfgData>()->GetPlaneEtcInfo(planeId);
  const bool isOffer = ProfileMgr::Get<PushPlaneProfile>()->GetPlanePushStatus(planeId) == PushPlaneProfile::OnOffer;
  const auto row = UIBindingHelper::GetItem(place, PlaneItemList);
  row->Fill(planeId, plane->Price.CostType, isOffer ? plane->PshPri : plane->Price.CostValue);
  row->Discount = LocalizeUtils::GetDiscount(plane->Scale);
  row->HasDiscount = row->TimeActive = isOffer;
  ShowOffer(*row);
}

void Hypermarket_PlanePage::PlaneItemList_OnItemSelect(Ref<ItemContext> plane) {
  PlaneItemList.SelectedItem = nullptr;
  const auto row = plane.As<HypermarketPlaneItem>();
  PageMgr::ShowPopPage(
      "Hypermarket_Plane_BuyPage",
      PageParam::Hash("planeId", row->planeId, "price", row->Price.GetValue(), "fromBasePage", "HypermarketPage"));
}

// ---------------------------------------------------------------- the offer's time

void Hypermarket_PlanePage::ShowOffer(HypermarketPlaneItem& row) {
  using Tarn::TimeFormatter;
  if (!row.TimeActive) return;
  const double left = ProfileMgr::Get<PushPlaneProfile>()->TimeToNextRefresh();
  row.Time = LanguageManager::GetAddColonValue("Expire", AppendPos::Rear) + "<color=#93BFF4FF>" +
             TimeFormatter::FormatTime(left, TimeFormatter::TimeUnitType::t3) + "</color>";
}

void Hypermarket_PlanePage::UpdatePerSec() {
  for (const auto& row : PlaneItemList.Items()) ShowOffer(*row);
  const auto offers = ProfileMgr::Get<PushPlaneProfile>();
  if (offers->TimeToNextRefresh() > 0 || std::exchange(isRequestRefreshPushPlane, true)) return;
  offers->RefreshPushPlane();
}

}  // namespace TarnGUI
