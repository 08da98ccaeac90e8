#pragma once
#include "config/refits/CoatCfgData.h"
#include "ui/shop/goods/PlaneFilterPage.h"

namespace TarnGUI {

/// A coat for sale.
class HypermarketCoatItem : public PlaneGoodsItem {
 public:
  int id = 0;
  std::string priceType;
  Property<std::string> CoatName, CoatIcon;
  Property<int> Discount;

  void Fill(const CoatEtcInfo& coat, const std::string& cost, int price);
};

/// The coats that the shop sells and the player doesn't have.
class Hypermarket_CoatPage : public PlaneFilterPage {
 public:
  Collection<HypermarketCoatItem> CoatItemList;

  void OnCreate() override;
  /// The ids of these coats, in the order of the page.
  static std::vector<int> CoatsForSale();
  /// Sorts coats by the class of their planes.
  static void SortCoatEtcInfoListByDisplayOrder(CoatCfgData::Rows& coats);

  // ---- its steps
  void CoatItemList_OnItemSelect(Ref<ItemContext> coat);
  void RefreshCoatList();

 protected:
  void ShowGoods(int place, int coatId) override;
};

}  // namespace TarnGUI
