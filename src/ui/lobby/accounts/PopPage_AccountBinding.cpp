#include "ui/lobby/accounts/PopPage_AccountBinding.h"

#include "app/scenes/Level1.h"
#include "core/Identifys.h"
#include "core/events/Messenger.h"
#include "engine/asset/StoredSettings.h"
#include "server/player/UserProfile.h"
#include "text/LanguageManager.h"
#include "ui/pages/AccountQuestionPage.h"
#include "ui/pages/PageMgr.h"

namespace TarnGUI {

// ---------------------------------------------------------------- binding

void PopPage_AccountBinding::BindNew(const std::string& phoneNum, const std::string& password) {
  PhoneNum = _newAccount = phoneNum;
  Password = password;
  Bind(true);
}

void PopPage_AccountBinding::OnTapJustBinding() {
  if (IsWaiting) return;
  if (PhoneNum.Value.empty() || Password.Value.empty()) return TipsMar::Create("IncorrectUserNameOrPassword");
  Bind(PhoneNum == _newAccount);
}
void PopPage_AccountBinding::Bind(bool confirm) {
  const auto answer = confirm ? &PopPage_AccountBinding::OnOverwritten : &PopPage_AccountBinding::OnBound;
  UserAcountMgr()->BindingAcount(PhoneNum, Password, Identifys::UserId(), confirm, Answer(answer));
}

void PopPage_AccountBinding::OnBound(Result result) {
  if (!result.Success()) return TellFailure(result, TipsType::Common);
  if (result.userId == Identifys::UserId()) return Finish();
  if (!Shown) return;  // the player has closed the page meanwhile
  const auto player = UserProfile::Inst();
  const std::string name = "<color=#27D7FFFF>" + player->UserAlias + "</color>";
  AccountQuestionPage::Ask("Tip", LanguageManager::GetValue("BindingOverwrittenWarning", name, player->Level), nullptr,
                           [page = Ref(this)] {
                             if (page && !page->IsWaiting) page->Bind(true);
                           });
}
void PopPage_AccountBinding::OnOverwritten(Result result) {
  result.Success() ? Finish() : TellFailure(result, TipsType::Common);
}
void PopPage_AccountBinding::Finish() {
  StoreSignType("OfficialAccount");
  StoredSettings::Save();
  HideOnceOpen();
  Messenger::Broadcast("UpdateSettingPage");
  TipsMar::Create("BindingSuccessful");
}

// ---------------------------------------------------------------- elsewhere

void PopPage_AccountBinding::OnTapForgetPassword() {
  Hide();
  PageMgr::ShowPopPage("PopPage_AccountRegistration", {{"isResetPassword", true}});
}
void PopPage_AccountBinding::OnTapQuikSignUp() {
  Hide();
  PageMgr::ShowPopPage("PopPage_AccountRegistration", {{"isResetPassword", false}});
}

// ---------------------------------------------------------------- guests

/// A guest is known by the id of his device.
void PopPage_GuestAccountTip::OnTapOk() {
  PageMgr::HideAllPopPage();
  StoredSettings::Set("SignType", std::string("Guest"));
  Identifys::SetUserId(Identifys::DeviceId());
  if (const auto login = FindFirst<Level1>()) login->AccountLoginSuccess();
}
void PopPage_GuestAccountTip::OnTapClose() {
  Hide();
  PageMgr::ShowPopPage("PopPage_AccountLogin");
}

}  // namespace TarnGUI
