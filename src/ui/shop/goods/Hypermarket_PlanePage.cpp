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
#include "ui/pages/PageHepler.h"
#include "ui/pages/PageMgr.h"

namespace TarnGUI {

constexpr int kOnOffer = 1;  // see `PushPlaneProfile::GetPlanePushStatus`

// ---------------------------------------------------------------- a plane

void HypermarketPlaneItem::Fill(int plane, const std::string& cost, int price) {
  ShowPlane(plane, CfgDataCollection::GetCoatCfgData()->GetDefaultCoat(plane));
  ShowPrice(cost, price);
  costId = cost;
  PriceIconScale = UIDataUtils::GetIconScale(cost);
}

// ---------------------------------------------------------------- opening and closing

void Hypermarket_PlanePage::OnCreate() {
  PlaneFilterPage::OnCreate();
  PlaneItemList.OnItemSelect += {this, &Hypermarket_PlanePage::PlaneItemList_OnItemSelect};
}
void Hypermarket_PlanePage::OnBringIn() {
  PlaneFilterPage::OnBringIn();
  CallEvery("UpdatePerSec", 1, 1);
}
void Hypermarket_PlanePage::OnDismiss() {
  CancelCalls("UpdatePerSec");
  PlaneFilterPage::OnDismiss();
}

// ---------------------------------------------------------------- the list

/// What is on offer now comes first, then the lower class, then the newer plane.
static std::vector<int> PlanesForSale() {
  const auto offers = ProfileMgr::PushPlaneProfile();
  const auto& catalogue = CfgDataCollection::GetPlaneEtcInfoCfgData();
  std::vector<int> planes = offers->GetCurrentPushPlanes();
  for (const int planeId : offers->GetEverPushPlanes()) {
    if (ProfileMgr::PlaneProfile()->ContainsPlane(planeId) || std::ranges::count(planes, planeId)) continue;
    planes.push_back(planeId);
  }
  std::erase_if(planes, [&](int planeId) { return !catalogue->IsValidPlane(planeId); });
  std::ranges::sort(planes, {}, [&](int planeId) {
    return std::tuple(offers->GetPlanePushStatus(planeId) != kOnOffer, catalogue->GetPlaneCategory(planeId), -planeId);
  });
  return planes;
}

void Hypermarket_PlanePage::RefreshPage() {
  Stop(_filling);
  _filling = Run(CreatePushItem_Coroutine());
}

/// A few in each frame.
Routine Hypermarket_PlanePage::CreatePushItem_Coroutine() {
  const std::vector<int> planes = PlanesForSale();
  const int count = static_cast<int>(planes.size());
  PageHepler::RemoveMoreoutItem(count, PlaneItemList);
  for (int i = 0; i < count; i++) {
    const auto plane = CfgDataCollection::GetPlaneEtcInfoCfgData()->GetPlaneEtcInfo(planes[i]);
    const bool isOffer = ProfileMgr::PushPlaneProfile()->GetPlanePushStatus(plane->Id) == kOnOffer;
    const auto row = UIBindingHelper::GetItem(i, PlaneItemList);
    row->Fill(plane->Id, plane->Price.CostType, isOffer ? plane->PshPri : plane->Price.CostValue);
    row->Discount = LocalizeUtils::GetDiscount(plane->Scale);
    row->HasDiscount = row->TimeActive = isOffer;
    row->Active = IsChosen(*row);
    ShowOffer(*row);
    if (i % 6 == 5) co_await NextFrame;
  }
  Filter();
}

std::vector<Ref<PlaneGoodsItem>> Hypermarket_PlanePage::Rows() const {
  const auto rows = PlaneItemList.Items();
  return {rows.begin(), rows.end()};
}

// ---------------------------------------------------------------- the offer's time

void Hypermarket_PlanePage::ShowOffer(HypermarketPlaneItem& row) const {
  using Tarn::TimeFormatter;
  if (!row.TimeActive) return;
  const double left = ProfileMgr::PushPlaneProfile()->TimeToNextRefresh();
  row.Time = LanguageManager::GetAddColonValue("Expire", AppendPos::Rear) + "<color=#93BFF4FF>" +
             TimeFormatter::FormatTime(left, TimeFormatter::TimeUnitType::t3) + "</color>";
}

void Hypermarket_PlanePage::UpdatePerSec() {
  for (const auto& row : PlaneItemList.Items()) ShowOffer(*row);
  if (isRequestRefreshPushPlane || ProfileMgr::PushPlaneProfile()->TimeToNextRefresh() > 0) return;
  isRequestRefreshPushPlane = true;
  ProfileMgr::PushPlaneProfile()->RefreshPushPlane();
}

void Hypermarket_PlanePage::PlaneItemList_OnItemSelect(Ref<ItemContext> item) {
  const auto row = item.As<HypermarketPlaneItem>();
  PageMgr::ShowPopPage(
      "Hypermarket_Plane_BuyPage",
      PageParam::Hash("planeId", row->planeId, "price", row->Price.GetValue(), "fromBasePage", "HypermarketPage"));
  PlaneItemList.SelectedItem = nullptr;
}

}  // namespace TarnGUI
