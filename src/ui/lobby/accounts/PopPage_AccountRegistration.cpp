#include "ui/lobby/accounts/PopPage_AccountRegistration.h"

#include "app/scenes/Level1.h"
#include "core/Identifys.h"
#include "core/data/RegexPools.h"
#include "engine/object/Clock.h"
#include "engine/text/Text.h"
#include "text/LanguageManager.h"
#include "ui/lobby/PopPage_WelcomePage.h"
#include "ui/lobby/accounts/PopPage_AccountBinding.h"
#include "ui/pages/PageMgr.h"

namespace TarnGUI {

void PopPage_AccountRegistration::OnBringIn() {
  Step = 1;
  _isResetPassword = Param["isResetPassword"].To(false);
}

void PopPage_AccountRegistration::Update() {
  const double left = _requestSmsCodeInterval - (Clock::Real() - _lastRequestSmsCodeTime);
  CanRequestSmsCode = left <= 0;
  RequestSmsCodeText = left > 0 ? LanguageManager::GetValue("SMSCodeLeftTime", static_cast<int>(std::ceil(left)))
                                : LanguageManager::GetValue("GetSMSCode");
}

void PopPage_AccountRegistration::OnTapNextStep() {
  if (!RegexPools::PhoneNumberRegex.Matches(PhoneNum.Value)) {
    return TipsMar::Create("IncorrectPhoneNumber", TipsType::Warning);
  }
  Step = 2;
}

void PopPage_AccountRegistration::RequestSmsCode() {
  if (IsWaiting) return;
  const auto answer = Answer(&PopPage_AccountRegistration::OnSmsCode);
  _isResetPassword ? UserAcountMgr()->ForgotPassword(PhoneNum, answer)
                   : UserAcountMgr()->RequestSmsCode(PhoneNum, answer);
}
void PopPage_AccountRegistration::OnSmsCode(Result result) {
  if (!result.Success()) return TellFailure(result, TipsType::Warning);
  _lastRequestSmsCodeTime = Clock::Real();
}

// ---------------------------------------------------------------- code and password

void PopPage_AccountRegistration::OnTapCommit() {
  constexpr size_t kShortest = 6;
  if (IsWaiting) return;
  const char* problem = SmsCode.Value.empty()                        ? "IncorrectSMSCode"
                        : Password.Value.empty()                     ? "IncorrectPassword"
                        : ToUtf16(Password.Value).size() < kShortest ? "PasswordLengthIncorrect"
                                                                     : nullptr;
  if (problem) return TipsMar::Create(problem, TipsType::Warning);
  if (_isResetPassword) {
    UserAcountMgr()->ResetPassword(SmsCode, Password, Answer(&PopPage_AccountRegistration::OnResetPassword));
  } else {
    UserAcountMgr()->SignUp(PhoneNum, SmsCode, Password, Answer(&PopPage_AccountRegistration::OnSignUp));
  }
}

void PopPage_AccountRegistration::OnResetPassword(Result result) {
  if (!result.Success()) return TellFailure(result, TipsType::Warning);
  if (Shown) OnTapClose();
  TipsMar::Create("ResetPasswordSuccess");
}

void PopPage_AccountRegistration::OnSignUp(Result result) {
  if (!Shown) return;  // the player has chosen another way meanwhile
  if (!result.Success()) return TellFailure(result, TipsType::Warning);
  Hide();
  const auto login = LoginScene();
  if (!login) {  // in the hangar the new account is for the present player
    const auto binding = PageMgr::ShowPopPage("PopPage_AccountBinding").As<PopPage_AccountBinding>();
    return binding->BindNew(PhoneNum, Password);
  }
  StoreSignType("OfficialAccount");
  Identifys::SetUserId(result.userId);
  PopPage_WelcomePage::Show(PhoneNum);
  login->AccountLoginSuccess();
}

// ---------------------------------------------------------------- back

void PopPage_AccountRegistration::OnTapBack() {
  if (Step == 2) return void(Step = 1);
  Hide();
  PageMgr::ShowPopPage(LoginScene() ? "PopPage_AccountLogin" : "PopPage_AccountBinding");
}
void PopPage_AccountRegistration::OnTapClose() {
  Hide();
  if (LoginScene()) PageMgr::ShowPopPage("PopPage_AccountLogin");
}

}  // namespace TarnGUI
