#pragma once
#include "ui/shop/goods/Hypermarket_CoatPage.h"
#include "ui/shop/goods/Hypermarket_PlanePage.h"

namespace TarnGUI {

/// The base of the shop's tabs with what the player may give to others.
class GivePage : public PlaneFilterPage {
 public:
  void OnBringIn() override;

 protected:
  /// What can be given, chosen only once.
  std::vector<int> _goods;
};

class Give_PlanePage : public GivePage {
 public:
  Collection<HypermarketPlaneItem> PlaneList;

  void OnCreate() override;

  // ---- its steps
  void PlaneList_OnItemSelect(Ref<ItemContext> plane);
  void RefreshPlaneList();

 protected:
  void ShowGoods(int place, int planeId) override;
};

class Give_CoatPage : public GivePage {
 public:
  Collection<HypermarketCoatItem> CoatList;

  void OnCreate() override;

  // ---- its steps
  void CoatList_OnItemSelect(Ref<ItemContext> coat);
  void RefreshCoatList();

 protected:
  void ShowGoods(int place, int coatId) override;
};

}  // namespace TarnGUI
