#pragma once
#include "ui/shop/goods/PlaneFilterPage.h"

namespace TarnGUI {

/// A plane for sale.
class HypermarketPlaneItem : public PlaneGoodsItem {
 public:
  std::string costId;
  /// Whether this is an offer: `Time` tells how long it still lasts.
  Property<bool> TimeActive;
  Property<std::string> Time, Discount;
  Property<glm::vec3> PriceIconScale;

  void Fill(int plane, const std::string& cost, int price);
};

/// The shop's planes: first those on offer, then those that were on offer before and that the player doesn't have yet.
class Hypermarket_PlanePage : public PlaneFilterPage {
 public:
  Collection<HypermarketPlaneItem> PlaneItemList;

  void OnCreate() override;
  void OnBringIn() override;

  // ---- its steps
  void PlaneItemList_OnItemSelect(Ref<ItemContext> plane);
  void RefreshPlaneList();

 protected:
  void ShowGoods(int place, int planeId) override;

 private:
  static void ShowOffer(HypermarketPlaneItem& row);
  void UpdatePerSec();

  /// Whether the next offer was asked for since the page opened: only once, even if the server keeps the old one.
  bool isRequestRefreshPushPlane = false;
};

}  // namespace TarnGUI
