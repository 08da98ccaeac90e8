#include "ui/shop/goods/PlaneFilterPage.h"

#include "config/CfgDataCollection.h"
#include "config/planes/PlaneEtcInfoCfgData.h"
#include "core/events/Messenger.h"
#include "profiles/goods/ResHelper.h"
#include "text/LanguageManager.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"

namespace TarnGUI {

// ---------------------------------------------------------------- a row

PlaneCategory PlaneGoodsItem::Category() const {
  return CfgDataCollection::GetPlaneEtcInfoCfgData()->GetPlaneCategory(planeId);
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

void PlaneFilterPage::OnCreate() {
  BtnList.OnItemSelect += {this, &PlaneFilterPage::Choose};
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
  Messenger::AddListener("UserProfileUpdated", this, &PlaneFilterPage::RefreshPage);
  RefreshPage();
  Choose(BtnList.GetItem(0));
  if (rect) rect->SetPosition(1, 1);
}
void PlaneFilterPage::OnDismiss() {
  Messenger::RemoveListener("UserProfileUpdated", this, &PlaneFilterPage::RefreshPage);
}

void PlaneFilterPage::Choose(Ref<ItemContext> button) {
  BtnList.SelectedItem = nullptr;
  for (const auto& other : BtnList.Items()) other->Selected = other == button;
  currentCat = BtnList.GetItem(button->PositionIndex)->cat;
  Filter();
}

bool PlaneFilterPage::IsChosen(const PlaneGoodsItem& row) const {
  return currentCat == PlaneCategory::None || row.Category() == currentCat;
}
void PlaneFilterPage::Filter() {
  bool isAny = false;
  for (const auto& row : Rows()) {
    row->Active = IsChosen(*row);
    isAny |= row->Active;
  }
  IsEmpty = !isAny;
}

}  // namespace TarnGUI
