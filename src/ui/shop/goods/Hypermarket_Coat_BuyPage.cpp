#include "ui/shop/goods/Hypermarket_Coat_BuyPage.h"

#include "config/CfgDataCollection.h"
#include "config/planes/PlaneBasePropertyCfgData.h"
#include "config/refits/CoatAttrCfgData.h"
#include "config/refits/CoatCfgData.h"
#include "platform/PurchaseWorkflow.h"
#include "profiles/goods/ResHelper.h"
#include "profiles/planes/CoatProfile.h"
#include "profiles/planes/PlaneProfile.h"
#include "server/player/ProfileMgr.h"
#include "text/LanguageManager.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"
#include "ui/pages/PageHepler.h"
#include "ui/pages/TipsMar.h"

namespace TarnGUI {

void Hypermarket_Coat_BuyPage::OnCreate() { Title = LanguageManager::GetValue("BuyCoat"); }

void Hypermarket_Coat_BuyPage::OnBringIn() {
  coatId = Param.GetInt("coatId");
  if (!CfgDataCollection::Get<CoatCfgData>()->GetCoatEtcInfo(coatId)) return HideOnceOpen();
  UpdateView();
}

void Hypermarket_Coat_BuyPage::UpdateView() {
  const auto coat = CfgDataCollection::Get<CoatCfgData>()->GetCoatEtcInfo(coatId);
  costId = coat->priceType;
  PriceIcon = UIDataUtils::GetResIcon(costId);
  Price = coat->priceValue;
  IsEnough = ResHelper::IsResEnough(costId, Price, false);
  CoatIcon = UIDataUtils::GetCoatIcon(coatId);
  PlaneIcon = UIDataUtils::GetPlaneTexture(coatId);
  CoatName = LocalizeUtils::GetCoatName(coatId);

  int count = 0;
  for (const auto& [type, value] : CfgDataCollection::Get<CoatAttrCfgData>()->GetCoatAttr(coatId).value_or(AttrMap())) {
    const auto row = UIBindingHelper::GetItem(count++, CoatAttributeItemList);
    row->AttrName = LocalizeUtils::GetPlanePara(type);
    row->AttrValue = CfgDataCollection::Get<PlaneBasePropertyCfgData>()->FormatCoatAddStr(type, value);
  }
  PageHepler::RemoveMoreoutItem(count, CoatAttributeItemList);
  HasBonus = count > 0;
}

void Hypermarket_Coat_BuyPage::BuyCoat() {
  if (!IsOpen()) return;  // a second tap
  const int planeId = CfgDataCollection::Get<CoatCfgData>()->GetCoatEtcInfo(coatId)->plane;
  if (!ProfileMgr::Get<PlaneProfile>()->ContainsPlane(planeId))
    return TipsMar::Create("GetPlaneFirst", TipsType::Warning);
  const auto buy = [=, coat = coatId, self = Ref(this)] {
    ProfileMgr::Get<CoatProfile>()->PurchaseCoatCommon(planeId, coat);
    self->HideOnceOpen();
  };
  PurchaseWorkflow::Inst()->StartPurchase(costId, Price, GA::ConsumePoint::无, buy);
}

void Hypermarket_Coat_BuyPage::ShowCoat() {
  const int planeId = CfgDataCollection::Get<CoatCfgData>()->GetCoatEtcInfo(coatId)->plane;
  PageHepler::RedircetToBasePage("CloseUpPage", "HypermarketPage", "", "Hypermarket_CoatPage",
                                 "Hypermarket_Coat_BuyPage", PageParam::Hash("planeId", planeId, "coatId", coatId));
  Hide();
}

}  // namespace TarnGUI
