#pragma once
#include "ui/lobby/accounts/PopPage_Account.h"

namespace TarnGUI {

/// Ties what a guest has reached to an account with a phone number, so that he can log in with that.
class PopPage_AccountBinding : public PopPage_Account {
 public:
  Property<std::string> PhoneNum, Password;

  /// Binds an account that the player has just made for this. It isn't passed as a parameter of the page, since scripts
  /// of servers could set that.
  void BindNew(const std::string& phoneNum, const std::string& password);
  void OnTapJustBinding();
  void OnTapForgetPassword();
  void OnTapQuikSignUp();

 private:
  void Bind(bool confirm);
  void OnBound(Result result);
  /// The answer after the player has agreed that the account loses another game.
  void OnOverwritten(Result result);
  void Finish();

  std::string _newAccount;  // its number; the pilot that came with it has never flown
};

/// Tells a guest what he risks, before he begins.
class PopPage_GuestAccountTip : public AbstractPage {
 public:
  void OnTapOk();
  void OnTapClose() override;
};

}  // namespace TarnGUI
