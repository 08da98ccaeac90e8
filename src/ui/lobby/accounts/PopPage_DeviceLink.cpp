#include "ui/lobby/accounts/PopPage_DeviceLink.h"

#include "app/Utils.h"
#include "config/CfgDataCollection.h"
#include "config/economy/ExpCfgData.h"
#include "core/Identifys.h"
#include "core/content/GameConfig.h"
#include "core/events/Messenger.h"
#include "core/time/TimeFormatter.h"
#include "core/time/TimeManager.h"
#include "platform/SocialAccountChecker.h"
#include "platform/SocialManager.h"
#include "server/calls/AccountCalls.h"
#include "server/calls/AsyncJsonRPC.h"
#include "server/calls/Credential.h"
#include "server/player/UserProfile.h"
#include "text/InputFilter.h"
#include "text/LanguageManager.h"
#include "ui/pages/ConfirmPage.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/TipsMar.h"

using GameFramework::GameConfig, GameFramework::Platform;

constexpr size_t kCodeLength = 12;

static std::string TextOf(const std::string& key) { return LanguageManager::GetValue(key); }
/// The name of the store; empty where it has no accounts.
static std::string Store() {
  const Platform platform = GameConfig::Platform();
  return platform == Platform::Official || platform == Platform::China ? "" : EnumName(platform);
}
static void Notice(const char* key, Action<> next = nullptr) {
  TarnGUI::ConfirmPage::Show(std::string(key) + "Title", std::string(key) + "Msg", "OK", std::move(next));
}

namespace TarnGUI {

void PopPage_DeviceLink::OnBringIn() {
  Title = TextOf("Info");
  Messenger::AddListener("BindingSuccess", WhileOpen(&PopPage_DeviceLink::BindingSuccess));
  ClickStart();
  InputCode.OnChange += WhileOpen(&PopPage_DeviceLink::InputCodePropertyOnChange);
}
void PopPage_DeviceLink::OnDismiss() { step.clear(); }
void PopPage_DeviceLink::BindingSuccess() {
  if (Step == 3) ClickStart();
}

// ---------------------------------------------------------------- from panel to panel

void PopPage_DeviceLink::GoTo(int next, int back) {
  Step = next;
  step.push_back(back);
}
void PopPage_DeviceLink::OnTapClose() {
  if (step.empty()) return Hide();
  Step = step.back();
  step.pop_back();
}

void PopPage_DeviceLink::ClickStart() {
  const std::string store = Store();
  const bool isLoggedIn = SocialManager::Authed();
  const auto tell = [&](const std::string& what) {
    if (store.empty()) return;
    LinkSameSystemTitle = TextOf(what + store + "Title");
    LinkSameSystemMsg = TextOf(what + store + "Msg");
  };
  DataBindingWarning = "";
  if (isLoggedIn && (store.empty() || !UserProfile::Inst()->SocialUserId().empty())) return void(Step = 1);
  Step = 3;
  ButtonVisible = !isLoggedIn;
  if (isLoggedIn) {
    tell("NotBinding");
    DataBindingWarning = TextOf("DataBindingWarning");
  } else {
    tell("NotLogin");
    ButtonText = TextOf(GameConfig::Platform() == Platform::AppStore ? "LoginGameCenter" : "Login");
  }
}

void PopPage_DeviceLink::ClickOldDevice() {
  LinkSameSystem = TextOf("LinkAndroidDevice");
  GoTo(2, 1);
}

void PopPage_DeviceLink::ClickNewDevice() {
  const auto player = UserProfile::Inst();
  const std::string account = player->SocialUserId();
  // A player must not lose a game in which he has invested much.
  constexpr int kHighestLevel = 5;
  const bool isDear = player->Level > kHighestLevel || player->BuyIAP == 1 || Identifys::UserId() == account;
  if (SocialManager::Authed() && SocialManager::GetUserId() == account && isDear) return Notice("UnableReplace");
  SecurityCode = "";
  InputCode = "";
  ButtonEnable = false;
  GoTo(5, 1);
}

void PopPage_DeviceLink::ClickSameSystem() {
  const std::string key = "Link" + (Store().empty() ? "China" : Store()) + "Device";
  ButtonVisible = true;
  ButtonText = TextOf("Ok");
  LinkSameSystemTitle = TextOf(key + "Title");
  LinkSameSystemMsg = TextOf(key + "Msg");
  GoTo(3, 2);
}

/// The button of panel 3.
void PopPage_DeviceLink::ClickButton() {
  step.clear();
  if (SocialManager::Authed()) return Hide();
  SocialManager::Authenticate({this, &PopPage_DeviceLink::OnAuthenticated});
}
void PopPage_DeviceLink::OnAuthenticated(bool success, std::string account) {
  if (!success) return ConfirmPage::Show("Error", "LoginFailed", "OK", nullptr);
  if (account == UserProfile::Inst()->SocialUserId()) return ClickStart();
  SocialAccountChecker::CheckAccountRequest(account, true);
}

// ---------------------------------------------------------------- the old device shows a code

void PopPage_DeviceLink::ClickOtherSystem() {
  const auto player = UserProfile::Inst();
  const std::string account = player->SocialUserId();
  if (SocialManager::Authed() && !account.empty() && account != SocialManager::GetUserId()) {
    Step = 6;
    WrongAccountErrorTitle = TextOf("WrongAccountTitle");
    WrongAccountErrorMsg = TextOf("WrongAccount" + Store() + "Msg");
    return;
  }
  if (player->Linked == 1) return Notice("AlreadyLinked");
  AsyncJsonRPC::OnRequestSuccess(RequestOfAccount("CreateSecurityCode"),
                                 [page = Ref(this)](const JsonRPCResult& reply) {
                                   const auto end = reply["EffectiveTime"].To<double>();
                                   if (page && reply.Has("EffectiveTime") && end)
                                     page->UpdateSecurityCode(Credential::Open(reply["SecurityCode"]).Text(), *end);
                                 });
  step.push_back(2);
}

void PopPage_DeviceLink::UpdateSecurityCode(const std::string& securityCode, double time) {
  if (Step != 2 || securityCode.size() != kCodeLength) return;
  Step = 4;
  SecurityCode = securityCode.substr(0, 4) + " " + securityCode.substr(4, 4) + " " + securityCode.substr(8);
  effectiveTime = time;
  CallWhileOpen(&PopPage_DeviceLink::CountDown, 0, 1);
}

void PopPage_DeviceLink::CountDown() {
  if (Step != 4) return CancelCalls(&PopPage_DeviceLink::CountDown);
  EffectiveTime = static_cast<int>(effectiveTime - Tarn::TimeManager::Inst()->ServerTimestamp());
  EffectiveTimeStr = Tarn::TimeFormatter::FormatTimeForPvpBounds(EffectiveTime, Tarn::TimeFormatter::TimeUnitType::t1);
  if (EffectiveTime > 0) return;
  CancelCalls(&PopPage_DeviceLink::CountDown);
  ConfirmPage::Show("SecurityCodeInvalid", "SecurityCodeInvalidMsg", "OK", {this, &PopPage_DeviceLink::ClickStart});
}

// ---------------------------------------------------------------- the new device is told the code

void PopPage_DeviceLink::InputCodePropertyOnChange(bool forceChange) {
  if (!forceChange) ButtonEnable = InputCode.Value.size() == kCodeLength;
}

void PopPage_DeviceLink::ClickLinkDevice() {
  if (InputCode.Value.size() != kCodeLength) return;
  Hide();
  RequestOfAccount("LinkToOtherDevice", {InputCode.Value}).Then([](const JsonRPCResult& reply) {
    if (reply.Success()) return OfferReplacement(reply);
    const std::string reason = std::to_string(reply.Code());
    if (LanguageManager::ContainsKey(reason)) TipsMar::Create(reason);
  });
}

void PopPage_DeviceLink::OfferReplacement(const JsonRPCResult& reply) {
  const Value other = Credential::Open(reply["OtherProfile"]);
  if (!other.IsDictionary()) return;
  const std::string userId = other["UserId"].Text();
  const int level = CfgDataCollection::Get<ExpCfgData>()->GetLevel(other.Entries().GetInt("Exp"));
  const Action<> replace = [userId] { ReplaceAccount(userId); };
  PageMgr::ShowPopPage(
      "PopPage_ReplaceAccountConfirmPage",
      PageParam::Hash(
          "msg", LanguageManager::GetValue("ReplaceConfirmMsg", InputFilter::OneLine(other["UserAlias"].Text()), level),
          "tip", LanguageManager::GetValue("ReplaceConfirmTip", TextOf("Confirm")), "handle", replace));
}

void PopPage_DeviceLink::ReplaceAccount(const std::string& userId) {
  RequestOfAccount("ReplaceAccount", {userId}).Then([](const JsonRPCResult& reply) {
    const std::string newUserId = Credential::Open(reply["NewUserId"]).Text();
    if (reply.Success() && !newUserId.empty()) return Tarn::Utils::SwitchAccount(newUserId);
    TipsMar::Create("-44444");
  });
}

}  // namespace TarnGUI

// ---------------------------------------------------------------- the second question

void PopPage_ReplaceAccountConfirmPage::OnCreate() {
  Title = TextOf("ReplaceConfirmTitle");
  InputCode.OnChange += [this](bool) { EndInputChange(); };
}
void PopPage_ReplaceAccountConfirmPage::OnBringIn() {
  InputCode = "";
  EndInputChange();
  Msg = Param["msg"].Text();
  Tip = Param["tip"].Text();
  handle = Param.Get<Action<>>("handle");
}
void PopPage_ReplaceAccountConfirmPage::OnDismiss() {
  handle = nullptr;
  Param = {};
}

bool PopPage_ReplaceAccountConfirmPage::IsConfirmed() const { return InputCode.Value == TextOf("Confirm"); }
void PopPage_ReplaceAccountConfirmPage::EndInputChange() {
  ConfirmImage = IsConfirmed() ? "H_BTN_Orange" : "H_BTN_Gray";
}
void PopPage_ReplaceAccountConfirmPage::OnTapOk() {
  if (!IsConfirmed()) return;
  if (const auto confirmed = std::exchange(handle, nullptr)) confirmed();
  Hide();
}
