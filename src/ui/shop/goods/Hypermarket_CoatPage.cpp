#include "ui/shop/goods/Hypermarket_CoatPage.h"

#include "config/CfgDataCollection.h"
#include "config/planes/PlaneEtcInfoCfgData.h"
#include "profiles/planes/CoatProfile.h"
#include "server/player/ProfileMgr.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"
#include "ui/pages/PageHepler.h"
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
  PlaneFilterPage::OnCreate();
  CoatItemList.OnItemSelect += {this, &Hypermarket_CoatPage::CoatItemList_OnItemSelect};
}

void Hypermarket_CoatPage::SortCoatEtcInfoListByDisplayOrder(CoatCfgData::Rows& coats) {
  std::ranges::sort(coats, {}, [](const auto& coat) {
    return std::pair(CfgDataCollection::GetPlaneEtcInfoCfgData()->GetPlaneCategory(coat->plane), coat->id);
  });
}

CoatCfgData::Rows Hypermarket_CoatPage::CoatsForSale() {
  auto coats = CfgDataCollection::GetCoatCfgData()->GetCoatEtcInfoByType(1);
  const auto own = ProfileMgr::CoatProfile()->GetAllOwendCoats();
  std::erase_if(coats, [&](const auto& coat) { return std::ranges::count(own, coat->id) > 0; });
  SortCoatEtcInfoListByDisplayOrder(coats);
  return coats;
}

void Hypermarket_CoatPage::RefreshPage() {
  int count = 0;
  for (const auto& coat : CoatsForSale()) {
    UIBindingHelper::GetItem(count++, CoatItemList)->Fill(*coat, coat->priceType, coat->priceValue);
  }
  PageHepler::RemoveMoreoutItem(count, CoatItemList);
  Filter();
}
std::vector<Ref<PlaneGoodsItem>> Hypermarket_CoatPage::Rows() const {
  const auto rows = CoatItemList.Items();
  return {rows.begin(), rows.end()};
}

void Hypermarket_CoatPage::CoatItemList_OnItemSelect(Ref<ItemContext> item) {
  PageMgr::ShowPopPage("Hypermarket_Coat_BuyPage", PageParam::Hash("coatId", item.As<HypermarketCoatItem>()->id));
  CoatItemList.SelectedItem = nullptr;
}

}  // namespace TarnGUI
