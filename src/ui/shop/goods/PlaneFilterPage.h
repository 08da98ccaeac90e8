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

  void OnBringIn() override;

  // ---- its steps
  void BtnList_OnItemSelect(Ref<ItemContext> button);
  void RefreshPage();

 protected:
  /// For `OnCreate`: where the goods stand, what lists them, and what a tap on one does.
  void Init(CollectionBase& rows, Action<> refresh, Action<Ref<ItemContext>> choose);
  /// Ids of planes or coats, in the order of the page.
  void Fill(const std::vector<int>& goods);
  virtual void ShowGoods(int place, int id) = 0;

 private:
  Routine FillRows(std::vector<int> goods);
  /// Shows the rows of the chosen class.
  void Filter();

  CollectionBase* _rows = nullptr;
  Action<> _refresh;
  PlaneCategory currentCat = PlaneCategory::None;
  TaskHandle _filling;
};

}  // namespace TarnGUI
