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
  /// By the class of their planes.
  static void SortCoatEtcInfoListByDisplayOrder(CoatCfgData::Rows& coats);
  static CoatCfgData::Rows CoatsForSale();

 protected:
  void RefreshPage() override;
  std::vector<Ref<PlaneGoodsItem>> Rows() const override;

 private:
  void CoatItemList_OnItemSelect(Ref<ItemContext> item);
};

}  // namespace TarnGUI
