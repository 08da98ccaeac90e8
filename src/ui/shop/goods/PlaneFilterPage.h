#pragma once
#include "engine/ui/controls/ScrollView.h"
#include "ui/pages/AbstractPage.h"
#include "ui/shop/goods/GiveFilterBtnContext.h"

namespace TarnGUI {

/// What planes and coats have in common where they are sold or given away.
class PlaneGoodsItem : public ItemContext {
 public:
  int planeId = 0;
  /// Whether the plane is of the selected class.
  Property<bool> Active;
  Property<std::string> PlaneName, PlaneIcon, CatIcon, PriceIcon;
  Property<int> Price;
  /// A label beside the price, if this is for a gift.
  Property<std::string> PriceLabel;
  Property<bool> HasDiscount, MoneyEnough;

  PlaneCategory Category() const;

 protected:
  void ShowPlane(int plane, int coatId);
  void ShowPrice(const std::string& costId, int price);
};

/// The base of tabs that list such goods. The player may choose to see only one class of planes.
class PlaneFilterPage : public AbstractPage {
 public:
  /// Whether there is nothing of the selected class.
  Property<bool> IsEmpty;
  Collection<GiveFilterBtnContext> BtnList;
  Ref<ScrollView> rect;

  void OnBringIn() override;

  // ---- its steps
  void BtnList_OnItemSelect(Ref<ItemContext> button);
  void RefreshPage();

 protected:
  /// For `OnCreate`: the list of the goods, what fills it, and what a tap on a row does.
  void Init(CollectionBase& rows, Action<> refresh, Action<Ref<ItemContext>> choose);
  /// Fills the list with planes or coats, by their ids, in the order of the page.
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
