#include "ui/social/profile/PopPage_ChangeAlias.h"

#include "battle/presentation/audio/UnitsAudioHelper.h"
#include "config/CfgDataCollection.h"
#include "config/economy/ResExchangeCfgData.h"
#include "engine/ui/controls/Selection.h"
#include "hangar/tutorials/TutorialMgr.h"
#include "platform/GameAnalysis.h"
#include "platform/PurchaseWorkflow.h"
#include "profiles/goods/RepositoryProfile.h"
#include "profiles/goods/ResHelper.h"
#include "server/calls/Client.h"
#include "server/calls/RPCCode.h"
#include "server/player/ProfileMgr.h"
#include "server/player/ProfileUtils.h"
#include "server/player/UserProfile.h"
#include "text/FilterWordManager.h"
#include "text/InputFilter.h"
#include "text/LanguageManager.h"
#include "ui/pages/ConfirmPage.h"
#include "ui/pages/TipsMar.h"

namespace TarnGUI {

void PopPage_ChangeAlias::OnCreate() { Title = LanguageManager::GetValue("ChangeAlias"); }
void PopPage_ChangeAlias::OnBringIn() {
  NeedCard = !TutorialMgr::AfterService_Rename();
  CardCnt = ProfileMgr::Get<RepositoryProfile>()->GetAmount(ProfileUtils::ResId_GMK_1);
}

void PopPage_ChangeAlias::OnFinishBringIn() { Selection::Set(Owner().Find("Panel/Body/Field")); }

static void Warn(const char* text) { TipsMar::Create(text, TipsType::Warning); }

void PopPage_ChangeAlias::OnTapOk() {
  const std::string name = InputFilter::Name(NewAlias);
  if (name.empty()) return Warn("NameIsNull");
  if (name == UserProfile::Inst()->UserAlias) return Warn("NameNotChanged");
  bool isRude = false;
  const std::string filtered = FilterWordManager::Filter(name, isRude);
  if (isRude) return Warn("SensitiveWordsWarning");
  NewAlias = filtered;

  const std::string shown = "<color=#40A0BBFF>" + filtered + "</color>";
  std::string message = LanguageManager::GetValue("ChangeNameConfirmMsg") + "\n\n\n" + shown;
  int price = 0;
  if (CardCnt < 1) {
    price = CfgDataCollection::Get<StorePropCfgData>()->GetResExchangeItem(ProfileUtils::ResId_GMK_1_Id)->fromAmount;
    message = LanguageManager::GetValue("NotEnoughNameCard", price, shown);
  }
  ConfirmPage::Show(
      "ChangeAlias", message, "Ok", [page = Ref(this), price] { page->StartPurchase(price); }, true, true,
      PageParam::Hash("costs", true));
  Hide();
}

void PopPage_ChangeAlias::StartPurchase(int price) {
  if (price == 0) return ChangeAlias(price);
  PurchaseWorkflow::Inst()->StartPurchase("diamond", price, GA::ConsumePoint::无,
                                          [page = Ref(this), price] { page->ChangeAlias(price); });
}

void PopPage_ChangeAlias::ChangeAlias(int price) {
  ResHelper::RequestPurchase("ChangeAlias", {NewAlias.GetValue()}).Then([price](const JsonRPCResult& result) {
    if (result.Success()) {
      TipsMar::Create("NameChangeSucceed");
      UnitsAudioHelper::PlayeUIClip("TipCommonBuy");
      GA::GameAnalysis::GA_ChangeName(ResCost(price > 0 ? "diamond" : "none", price), price > 0);
    } else if (result.Code() == RPCCode::NameAlreadyExist) {
      Warn("NameIsDuplicated");
    } else {
      Client::TellRefusal(result, TipsType::Common);
    }
  });
}

}  // namespace TarnGUI
