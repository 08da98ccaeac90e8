#include "ui/shop/goods/Hypermarket_CoatPage.h"

#include "config/CfgDataCollection.h"
#include "config/planes/PlaneEtcInfoCfgData.h"
#include "profiles/planes/CoatProfile.h"
#include "server/player/ProfileMgr.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"
#include "ui/pages/PageMgr.h"

namespace TarnGUI {

void HypermarketCoatItem::Fill(const CoatEtcInfo& coat, const std::string& cost, int price) {
  ShowPlane(coat.plane, coat.id);
  ShowPrice(cost, price);
  id = coat.id;
  priceType = cost;
  CoatName = LocalizeUtils::GetCoatName(id);
  CoatIcon = UIDataUtils::GetCoatIcon(id);
}

void Hypermarket_CoatPage::OnCreate() {
  Init(CoatItemList, {this, &Hypermarket_CoatPage::RefreshCoatList},
       {this, &Hypermarket_CoatPage::CoatItemList_OnItemSelect});
}

void Hypermarket_CoatPage::SortCoatEtcInfoListByDisplayOrder(CoatCfgData::Rows& coats) {
  std::ranges::sort(coats, {}, [](const auto& coat) {
    return std::pair(CfgDataCollection::Get<PlaneEtcInfoCfgData>()->GetPlaneCategory(coat->plane), coat->id);
  });
}

std::vector<int> Hypermarket_CoatPage::CoatsForSale() {
  auto coats = CfgDataCollection::Get<CoatCfgData>()->GetCoatEtcInfoByType(CoatType::ForSale);
  const auto own = ProfileMgr::Get<CoatProfile>()->GetAllOwendCoats();
  std::erase_if(coats, [&](const auto& coat) { return std::ranges::count(own, coat->id) > 0; });
  SortCoatEtcInfoListByDisplayOrder(coats);
  std::vector<int> ids;
  for (const auto& coat : coats) ids.push_back(coat->id);
  return ids;
}

void Hypermarket_CoatPage::RefreshCoatList() { Fill(CoatsForSale()); }
void Hypermarket_CoatPage::ShowGoods(int place, int coatId) {
  const auto coat = CfgDataCollection::Get<CoatCfgData>()->GetCoatEtcInfo(coatId);
  UIBindingHelper::GetItem(place, CoatItemList)->Fill(*coat, coat->priceType, coat->priceValue);
}

void Hypermarket_CoatPage::CoatItemList_OnItemSelect(Ref<ItemContext> coat) {
  CoatItemList.SelectedItem = nullptr;
  PageMgr::ShowPopPage("Hypermarket_Coat_BuyPage", PageParam::Hash("coatId", coat.As<HypermarketCoatItem>()->id));
}

}  // namespace TarnGUI
