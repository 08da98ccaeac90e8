#pragma once
#include "ui/shop/goods/PlaneFilterPage.h"

namespace TarnGUI {

/// A plane for sale.
class HypermarketPlaneItem : public PlaneGoodsItem {
 public:
  std::string costId;
  /// How long the offer lasts, if it is one.
  Property<bool> TimeActive;
  Property<std::string> Time, Discount;
  Property<glm::vec3> PriceIconScale;

  void Fill(int plane, const std::string& cost, int price);
};

/// The shop's planes: those on offer, and behind them those that were on offer once and are not his yet.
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

  /// The next offer was asked for since the page has opened. A server that keeps the old one isn't asked for ever.
  bool isRequestRefreshPushPlane = false;
};

}  // namespace TarnGUI
