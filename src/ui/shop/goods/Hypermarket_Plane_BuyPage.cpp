#include "ui/shop/goods/Hypermarket_Plane_BuyPage.h"

#include "config/CfgDataCollection.h"
#include "config/planes/PlaneBasePropertyCfgData.h"
#include "config/planes/PlaneEtcInfoCfgData.h"
#include "config/planes/PlaneParameterCfgData.h"
#include "config/refits/CoatCfgData.h"
#include "config/settings/PlaneCommonAttrCfgData.h"
#include "core/events/Messenger.h"
#include "platform/PurchaseWorkflow.h"
#include "profiles/goods/ResHelper.h"
#include "profiles/planes/PlaneProfile.h"
#include "profiles/planes/PushPlaneProfile.h"
#include "server/player/ProfileMgr.h"
#include "text/LanguageManager.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"
#include "ui/lobby/MainPage.h"
#include "ui/pages/FindPage.h"
#include "ui/pages/PageHepler.h"
#include "ui/pages/TipsMar.h"

namespace TarnGUI {

constexpr const char* kName = "Hypermarket_Plane_BuyPage";

// ---------------------------------------------------------------- opening

void Hypermarket_Plane_BuyPage::OnCreate() { Title = LanguageManager::GetValue("BuyPlane"); }

void Hypermarket_Plane_BuyPage::OnBringIn() {
  // When the player comes back from the close-up, the page keeps the plane and its price.
  if (Param.Has("planeId")) {
    fromBasePage = Param.Get<std::string>("fromBasePage");
    planeId = Param.GetInt("planeId");
    const auto plane = CfgDataCollection::Get<PlaneEtcInfoCfgData>()->GetPlaneEtcInfo(planeId);
    if (!plane) planeId = 0;
    const ResCost full = plane ? plane->Price : ResCost();
    costId = Param.Get("costId", full.CostType);
    Price = Param.GetInt("price", full.CostValue);
  }
  if (planeId < 1) return HideOnceOpen();
  UpdateView();
  Messenger::Broadcast("MSG_PageBringIn", kName);
}

void Hypermarket_Plane_BuyPage::UpdateView() {
  PlaneName = LocalizeUtils::GetPlaneName(planeId);
  PlaneIcon = UIDataUtils::GetPlaneTexture(CfgDataCollection::Get<CoatCfgData>()->GetDefaultCoat(planeId));
  ShowPrice({costId, Price});
  ShowAttributes();
}

void Hypermarket_Plane_BuyPage::ShowPrice(const ResCost& price) {
  const auto plane = CfgDataCollection::Get<PlaneEtcInfoCfgData>()->GetPlaneEtcInfo(planeId);
  const bool isInDiamonds = plane->Price.CostType == "gold" && price.CostType == "diamond";
  const int full =
      isInDiamonds ? ResHelper::CalcBuyResNeedDiamond("gold", plane->Price.CostValue) : plane->Price.CostValue;
  costId = price.CostType;
  Price = price.CostValue;
  PriceIcon = UIDataUtils::GetResIcon(costId);
  Discount = Price < full && plane->Scale > 0 ? LocalizeUtils::GetDiscount(plane->Scale) : "";
  IsEnough = ResHelper::IsResEnough(price, false);
}

void Hypermarket_Plane_BuyPage::ShowAttributes() {
  using enum ParameterType;
  int count = 0;
  const auto show = [&](ParameterType type, const std::string& value) {
    const auto row = UIBindingHelper::GetItem(count++, PlaneAttributeItemList);
    row->AttrName = LocalizeUtils::GetPlanePara(type);
    row->AttrValue = value;
  };
  if (const auto plane = CfgDataCollection::Get<PlaneParameterCfgData>()->GetPlaneParameter(planeId)) {
    for (const ParameterType type : {agility, armor, missileDamage, cannonDamage}) {
      float value = plane->GetCombineAttr(type, CfgDataCollection::Get<PlaneCommonAttrCfgData>());
      if (type == agility) value -= UIDataUtils::AGILITY_DISPLAY_OFFSET;
      show(type, type == cannonDamage ? UIDataUtils::FormatFloat_D2(value) : UIDataUtils::FormatFloat_D1(value));
    }
    if (const ParameterType special = plane->GetSpecialAttr(); special != none) {
      const float offset = plane->GetOffsetAttrOrDefault(special);
      show(special, CfgDataCollection::Get<PlaneBasePropertyCfgData>()->FormatNormalAddStr(
                        special, special == cannonCoolingTime ? -offset : offset));
    }
  }
  PageHepler::RemoveMoreoutItem(count, PlaneAttributeItemList);
}

// ---------------------------------------------------------------- buying

ResCost Hypermarket_Plane_BuyPage::PriceNow() const {
  const auto planes = CfgDataCollection::Get<PlaneEtcInfoCfgData>();
  const auto plane = planes->GetPlaneEtcInfo(planeId);
  if (planes->IsPushPlane(planeId)) {
    const auto status = ProfileMgr::Get<PushPlaneProfile>()->GetPlanePushStatus(planeId);
    return {plane->Price.CostType, status == PushPlaneProfile::OnOffer ? plane->PshPri : plane->Price.CostValue};
  }
  const bool isEarly = ProfileMgr::Get<PlaneProfile>()->GetPlaneState(planeId) == PlaneState::BuyEarly;
  return isEarly ? ResCost("diamond", plane->AdvPri) : plane->Price;
}

void Hypermarket_Plane_BuyPage::BuyPlane() {
  if (!IsOpen()) return;
  if (ProfileMgr::Get<PlaneProfile>()->ContainsPlane(planeId)) {
    return TipsMar::Create("AlreadyOwnedPlane", TipsType::Warning);
  }
  Action<> buy = [id = planeId] { ProfileMgr::Get<PlaneProfile>()->PurchaseNormalPlane(id); };
  if (CfgDataCollection::Get<PlaneEtcInfoCfgData>()->IsPushPlane(planeId)) {
    const auto offers = ProfileMgr::Get<PushPlaneProfile>();
    offers->RefreshPushPlane();
    const auto status = offers->GetPlanePushStatus(planeId);
    if (status != PushPlaneProfile::OnOffer && status != PushPlaneProfile::OfferedBefore)
      return Log::Info("该飞机已在本轮推送购买，或不在推送列表");
    buy = [id = planeId] { ProfileMgr::Get<PushPlaneProfile>()->PurchasePushPlane(id); };
  }
  // The player first has to see a price that has changed.
  const ResCost price = PriceNow();
  if (price.CostValue != Price || price.CostType != costId) return ShowPrice(price);
  const auto giveUp = [self = Ref(this)] { self->HideOnceOpen(); };
  PurchaseWorkflow::Inst()->StartPurchase(costId, Price, GA::ConsumePoint::购买飞机兑换不足金币, buy, giveUp);
}

// ---------------------------------------------------------------- leaving

void Hypermarket_Plane_BuyPage::ShowPlane() {
  const bool fromShop = fromBasePage == "HypermarketPage";
  if (fromShop || fromBasePage == "MainPage") {
    PageHepler::RedircetToBasePage("CloseUpPage", fromBasePage, "", fromShop ? "Hypermarket_PlanePage" : "", kName,
                                   PageParam::Hash("planeId", planeId));
  }
  Hide();
}

void Hypermarket_Plane_BuyPage::OnFinishDismiss() {
  Param.Clear();
  if (const auto hangar = FindOpenPage<MainPage>()) hangar->WelcomeNewPlane();
  Messenger::Broadcast("MSG_PageFinisgDismiss", kName);
}

}  // namespace TarnGUI
