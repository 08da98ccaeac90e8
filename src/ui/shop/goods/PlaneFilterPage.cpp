#include "ui/shop/goods/PlaneFilterPage.h"

#include "config/CfgDataCollection.h"
#include "config/planes/PlaneEtcInfoCfgData.h"
#include "core/events/Messenger.h"
#include "profiles/goods/ResHelper.h"
#include "text/LanguageManager.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"
#include "ui/pages/PageHepler.h"

namespace TarnGUI {

// ---------------------------------------------------------------- a row

PlaneCategory PlaneGoodsItem::Category() const {
  return CfgDataCollection::Get<PlaneEtcInfoCfgData>()->GetPlaneCategory(planeId);
}
void PlaneGoodsItem::ShowPlane(int plane, int coatId) {
  planeId = plane;
  PlaneName = LocalizeUtils::GetPlaneName(plane);
  PlaneIcon = UIDataUtils::GetPlaneTexture(coatId);
  CatIcon = UIDataUtils::GetPlaneCategoryIcon(Category(), true);
}
void PlaneGoodsItem::ShowPrice(const std::string& costId, int price) {
  PriceIcon = UIDataUtils::GetResIcon(costId);
  Price = price;
  MoneyEnough = ResHelper::IsResEnough(costId, price, false);
}

// ---------------------------------------------------------------- the page

void PlaneFilterPage::Init(CollectionBase& rows, Action<> refresh, Action<Ref<ItemContext>> choose) {
  _rows = &rows;
  _refresh = refresh;
  rows.OnItemSelect += choose;
  BtnList.OnItemSelect += {this, &PlaneFilterPage::BtnList_OnItemSelect};
  for (int i = 0; i <= 4; i++) {
    const auto button = UIBindingHelper::GetItem(i, BtnList);
    button->cat = static_cast<PlaneCategory>(i);
  }
}

void PlaneFilterPage::OnBringIn() {
  for (const auto& button : BtnList.Items()) {
    const bool isAll = button->cat == PlaneCategory::None;
    button->CatIcon = isAll ? "Type_Have" : UIDataUtils::GetPlaneCategoryIcon(button->cat, true);
    button->CatLabel = isAll ? LanguageManager::GetValue("All") : LocalizeUtils::GetPlaneCategoryLabel(button->cat);
  }
  Messenger::AddListener("UserProfileUpdated", WhileOpen(&PlaneFilterPage::RefreshPage));
  BtnList_OnItemSelect(BtnList.GetItem(0));
  RefreshPage();
}

void PlaneFilterPage::RefreshPage() { _refresh(); }
void PlaneFilterPage::Fill(const std::vector<int>& goods) {
  Stop(_filling);
  _filling = Run(FillRows(goods));
}

/// Fills a few rows in each frame, since each has a large picture.
Routine PlaneFilterPage::FillRows(std::vector<int> goods) {
  const int count = static_cast<int>(goods.size());
  PageHepler::RemoveMoreoutItem(count, *_rows);
  for (int i = 0; i < count; i++) {
    ShowGoods(i, goods[i]);
    if (i % 4 == 3) {
      Filter();
      co_await NextFrame;
    }
  }
  Filter();
}

void PlaneFilterPage::BtnList_OnItemSelect(Ref<ItemContext> button) {
  BtnList.SelectedItem = nullptr;
  for (const auto& other : BtnList.Items()) other->Selected = other == button;
  currentCat = button.As<GiveFilterBtnContext>()->cat;
  Filter();
  if (rect) rect->SetPosition(1, 1);
}

void PlaneFilterPage::Filter() {
  bool isAny = false;
  for (int i = 0; i < _rows->Count(); i++) {
    const auto row = _rows->GetBaseItem(i).As<PlaneGoodsItem>();
    row->Active = currentCat == PlaneCategory::None || row->Category() == currentCat;
    isAny |= row->Active;
  }
  IsEmpty = !isAny;
}

}  // namespace TarnGUI
