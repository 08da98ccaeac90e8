#pragma once
#include "engine/ui/controls/ScrollView.h"
#include "ui/pages/AbstractPage.h"
#include "ui/shop/goods/GiveFilterBtnContext.h"

namespace TarnGUI {

/// What planes and coats have in common where they are sold or given away.
class PlaneGoodsItem : public ItemContext {
 public:
  int planeId = 0;
  /// It is of the chosen class.
  Property<bool> Active;
  Property<std::string> PlaneName, PlaneIcon, CatIcon, PriceIcon;
  Property<int> Price;
  /// Beside the price, where it is a gift.
  Property<std::string> PriceLabel;
  Property<bool> HasDiscount, MoneyEnough;

  PlaneCategory Category() const;

 protected:
  void ShowPlane(int plane, int coatId);
  void ShowPrice(const std::string& costId, int price);
};

/// The base of tabs that list such goods. The player may leave one class only.
class PlaneFilterPage : public AbstractPage {
 public:
  /// Nothing is of the chosen class.
  Property<bool> IsEmpty;
  Collection<GiveFilterBtnContext> BtnList;
  Ref<ScrollView> rect;

  void OnCreate() override;
  void OnBringIn() override;
  void OnDismiss() override;

 protected:
  /// Fills the rows anew; whoever does so calls `Filter` at the end.
  virtual void RefreshPage() = 0;
  virtual std::vector<Ref<PlaneGoodsItem>> Rows() const = 0;
  bool IsChosen(const PlaneGoodsItem& row) const;
  void Filter();

 private:
  void Choose(Ref<ItemContext> button);

  PlaneCategory currentCat = PlaneCategory::None;
};

}  // namespace TarnGUI
