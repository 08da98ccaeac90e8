#include "ui/lobby/accounts/PopPage_AccountLogin.h"

#include "app/scenes/Level1.h"
#include "app/scenes/TempData.h"
#include "core/Identifys.h"
#include "core/data/RegexPools.h"
#include "engine/asset/SecretStore.h"
#include "engine/asset/StoredSettings.h"
#include "engine/net/Threads.h"
#include "platform/SocialManager.h"
#include "ui/lobby/PopPage_WelcomePage.h"
#include "ui/pages/ConfirmPage.h"
#include "ui/pages/PageMgr.h"

using GameFramework::AcountResultCode;

namespace TarnGUI {

constexpr const char *kName = "UserName", *kPassword = "Password";

void PopPage_AccountLogin::OnCreate() {
  if (!StoredSettings::Has(kName)) return;
  PhoneNum = StoredSettings::Get(kName, std::string());
  if (SecretStore::Has(kPassword)) Password = SecretStore::Get(kPassword);
}

/// Saves on another thread, since the disk may be slow.
static void SavePassword() {
  StartWorker("secrets", [] { SecretStore::Save(); });
}
void PopPage_AccountLogin::Remember() {
  StoredSettings::Set(kName, PhoneNum);
  SecretStore::Set(kPassword, Password);
  SavePassword();
  StoredSettings::Save();
}
void PopPage_AccountLogin::Clear() {
  StoredSettings::Delete(kName);
  SecretStore::Delete(kPassword);
  SavePassword();
  StoredSettings::Save();
}

// ---------------------------------------------------------------- with a phone number

void PopPage_AccountLogin::OnTapLogin() {
  if (IsWaiting) return;
  if (PhoneNum.Value.empty() || Password.Value.empty()) {
    return TipsMar::Create("IncorrectUserNameOrPassword", TipsType::Warning);
  }
  if (!RegexPools::PhoneNumberRegex.Matches(PhoneNum.Value)) {
    return TipsMar::Create("IncorrectPhoneNumber", TipsType::Warning);
  }
  UserAcountMgr()->Login(PhoneNum, Password, Answer(&PopPage_AccountLogin::OnLogin));
}

void PopPage_AccountLogin::OnLogin(Result result) {
  if (!Shown) return;  // the player has chosen another way meanwhile
  if (!result.Success()) {
    // Forgets the password only if the service itself has refused it.
    if (result.code > AcountResultCode::JSONParseError) Clear();
    return TellFailure(result, TipsType::Warning);
  }
  StoreSignType("OfficialAccount");
  Remember();
  Hide();
  PopPage_WelcomePage::Show(PhoneNum);
  Identifys::SetUserId(result.userId);
  if (const auto login = LoginScene()) login->AccountLoginSuccess();
}

// ---------------------------------------------------------------- other ways

void PopPage_AccountLogin::OnTapWechatLogin() {
  Log::Info("微信登录");
  SocialManager::Authenticate({this, &PopPage_AccountLogin::OnWechatLogin});
}
void PopPage_AccountLogin::OnWechatLogin(bool success, std::string userId) {
  if (!Shown) return;
  if (!success || userId.empty()) {
    return ConfirmPage::Show("Error", "LoginFailed", "Retry", Action<>(this, &PopPage_AccountLogin::OnTapWechatLogin),
                             false, false);
  }
  Hide();
  PopPage_WelcomePage::Show(TempData::Inst()->Get("WeixinNickName").Text());
  StoreSignType("Weixin");
  Identifys::SetUserId(userId);
  if (const auto login = LoginScene()) login->AccountLoginSuccess();
}

void PopPage_AccountLogin::OnTapGuestLogin() {
  Hide();
  PageMgr::ShowPopPage("PopPage_GuestAccountTip");
}
void PopPage_AccountLogin::OnTapQuickRegist() {
  Hide();
  PageMgr::ShowPopPage("PopPage_AccountRegistration", {{"isResetPassword", false}});
}
void PopPage_AccountLogin::OnTapForgetPassWord() {
  Hide();
  PageMgr::ShowPopPage("PopPage_AccountRegistration", {{"isResetPassword", true}});
}

}  // namespace TarnGUI
