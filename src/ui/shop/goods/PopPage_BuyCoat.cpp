#include "ui/shop/goods/PopPage_BuyCoat.h"

#include "app/scenes/TempData.h"
#include "config/CfgDataCollection.h"
#include "config/refits/CoatCfgData.h"
#include "platform/PurchaseWorkflow.h"
#include "profiles/goods/ResHelper.h"
#include "profiles/planes/CoatProfile.h"
#include "server/player/ProfileMgr.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"
#include "ui/progression/refits/CoatContext.h"

namespace TarnGUI {

void PopPage_BuyCoat::OnBringIn() { Refresh(); }
void PopPage_BuyCoat::Refresh() {
  coatId = Param.GetInt("coatId");
  const auto coat = CfgDataCollection::Get<CoatCfgData>()->GetCoatEtcInfo(coatId);
  if (!coat) return HideOnceOpen();
  Title = LocalizeUtils::GetCoatName(coatId);
  CoatIcon = UIDataUtils::GetCoatIcon(coatId);
  CoatAttr = CoatContext::BonusesOf(coatId, "{0} <color=#14E552FF>{1}</color>");
  costId = coat->priceType;
  CostIcon = UIDataUtils::GetResIcon(costId);
  CostVal = coat->priceValue;
  MoneyEnough = ResHelper::IsResEnough(costId, CostVal, false);
}

void PopPage_BuyCoat::OnTapBuy() {
  if (!IsOpen()) return;  // a second tap
  const auto buy = [coat = coatId] {
    TempData::Inst()->Put("KeepCoat", true);  // the refit page leaves it on the stand
    const int planeId = CfgDataCollection::Get<CoatCfgData>()->GetCoatEtcInfo(coat)->plane;
    ProfileMgr::Get<CoatProfile>()->PurchaseCoatCommon(planeId, coat);
  };
  PurchaseWorkflow::Inst()->StartPurchase(costId, CostVal, GA::ConsumePoint::无, buy);
  Hide();
}

}  // namespace TarnGUI
