#pragma once
#include "ui/shop/goods/Hypermarket_CoatPage.h"
#include "ui/shop/goods/Hypermarket_PlanePage.h"

namespace TarnGUI {

/// The base of the shop's tabs with what the player may give to others. They choose their goods only once.
class GivePage : public PlaneFilterPage {
 public:
  void OnCreate() override;
  void OnBringIn() override;

 protected:
  virtual std::vector<int> Candidates() const = 0;
  std::vector<int> GoodsForSale() const override;

 private:
  std::vector<int> _goods;
};

class Give_PlanePage : public GivePage {
 public:
  Collection<HypermarketPlaneItem> PlaneList;

 protected:
  std::vector<int> Candidates() const override;
  CollectionBase& Rows() override;
  void ShowGoods(int place, int planeId) override;
  void Choose(Ref<ItemContext> plane) override;
};

class Give_CoatPage : public GivePage {
 public:
  Collection<HypermarketCoatItem> CoatList;

 protected:
  std::vector<int> Candidates() const override;
  CollectionBase& Rows() override;
  void ShowGoods(int place, int coatId) override;
  void Choose(Ref<ItemContext> coat) override;
};

}  // namespace TarnGUI
