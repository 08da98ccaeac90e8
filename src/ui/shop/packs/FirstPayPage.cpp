#include "ui/shop/packs/FirstPayPage.h"

#include "config/CfgDataCollection.h"
#include "config/refits/CoatCfgData.h"
#include "config/settings/MiscCfgData.h"
#include "engine/text/Text.h"
#include "hangar/Han.h"
#include "platform/GameAnalysis.h"
#include "profiles/planes/PlaneProfile.h"
#include "server/calls/AsyncJsonRPC.h"
#include "server/calls/ChestRewardResponseItem.h"
#include "server/calls/Client.h"
#include "server/player/ProfileMgr.h"
#include "server/player/UserProfile.h"
#include "text/LanguageManager.h"
#include "ui/UIDataUtils.h"
#include "ui/lobby/MainPage.h"
#include "ui/pages/FindPage.h"
#include "ui/pages/PageHepler.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/TipsMar.h"
#include "ui/shop/RewardPreview.h"

namespace TarnGUI {

static int GiftPlane() { return CfgDataCollection::Get<MiscCfgData>()->Get("FirstPayPlane", 0); }

void FirstPayPage::OnCreate() {
  StandardModel->RwdDiamond = CfgDataCollection::Get<MiscCfgData>()->Get("FirstPayDiamod", 0);
  StandardModel->PlaneName = LanguageManager::GetValue("planeCode_J10B");
  StandardModel->PlaneIcon =
      UIDataUtils::GetPlaneTexture(CfgDataCollection::Get<CoatCfgData>()->GetDefaultCoat(GiftPlane()));
}
void FirstPayPage::OnBringIn() {
  StandardModel->BuyIAPText = LanguageManager::GetValue(UserProfile::Inst()->BuyIAP ? "SignUp" : "ChargeNow");
  StandardModel->IsEngLb = !LanguageManager::IsChineseSimplified();
}
void FirstPayPage::OnDismiss() {
  if (const auto hangar = FindOpenPage<MainPage>()) hangar->WelcomeNewPlane();
}

void FirstPayModel::ClickChargeNow() {
  if (!UserProfile::Inst()->BuyIAP) {
    PageHepler::RedircetToPage(PageHepler::ShopDiamonds);
    return OnTapClose();
  }
  if (flag == 1) return;
  AsyncJsonRPC::OnRequestSuccess(Client::Request("ReceiveFirstPurchaseIAPReward"),
                                 [self = Ref(this)](const JsonRPCResult&) {
                                   self->ReqReceiveRewardCallBack();
                                   self->OnTapClose();
                                 });
}

void FirstPayModel::ReqReceiveRewardCallBack() {
  if (ProfileMgr::Get<PlaneProfile>()->ContainsPlane(GiftPlane())) {
    Han::NotifyNewPlaneParticleReady(GiftPlane(), false);
    const auto rewards = ChestRewardResponseItem::Parse(Format("FJ_{0}:1", GiftPlane()));
    PageMgr::ShowPopPage("PopPage_ShowReward", PageParam::Hash("rewardList", rewards));
    TipsMar::Create("FCRwdReceived", TipsType::Common);
  }
  BuyIAPText = LanguageManager::GetValue("AllGet");
  flag = 1;
  GA::GameAnalysis::GA_ReceiveFirstPurchaseIAPReward();
}

void FirstPayModel::OnTapPlaneInfo() {
  PageHepler::RedircetToBasePage("CloseUpPage", "MainPage", "", "", "FirstPayPage",
                                 PageParam::Hash("planeId", GiftPlane()));
}
void FirstPayModel::OnLongPress(const List& args) { RewardPreview::ShowBubble("diamond", args); }

}  // namespace TarnGUI
