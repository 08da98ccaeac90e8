#pragma once
#include "ui/lobby/accounts/PopPage_Account.h"

namespace TarnGUI {

/// Makes an account for a phone number, or gives one a new password. The owner of the phone gets a code.
class PopPage_AccountRegistration : public PopPage_Account {
 public:
  Property<int> Step = 1;  // 1: the number, 2: code and password
  Property<std::string> PhoneNum, Password, SmsCode, Tips;
  Property<std::string> RequestSmsCodeText;
  Property<bool> CanRequestSmsCode;

  void OnBringIn() override;
  void Update() override;

  void OnTapNextStep();
  void RequestSmsCode();
  void OnTapCommit();
  void OnTapBack();
  void OnTapClose() override;

 private:
  void OnSmsCode(Result result);
  void OnSignUp(Result result);
  void OnResetPassword(Result result);

  static constexpr double _requestSmsCodeInterval = 60;       // seconds
  double _lastRequestSmsCodeTime = -_requestSmsCodeInterval;  // by `Clock::Real`
  bool _isResetPassword = false;
};

}  // namespace TarnGUI
