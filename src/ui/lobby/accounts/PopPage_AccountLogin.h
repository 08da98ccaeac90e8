#pragma once
#include "ui/lobby/accounts/PopPage_Account.h"

namespace TarnGUI {

/// Where a player says who he is, before the game begins.
class PopPage_AccountLogin : public PopPage_Account {
 public:
  Property<std::string> PhoneNum, Password;

  void OnCreate() override;

  void OnTapLogin();
  /// Logs in with an account of the store.
  void OnTapWechatLogin();
  void OnTapGuestLogin();
  void OnTapQuickRegist();
  void OnTapForgetPassWord();

  /// Stores the phone number and password, so that both fields are filled the next time.
  void Remember();
  void Clear();

 private:
  void OnLogin(Result result);
  void OnWechatLogin(bool success, std::string userId);
};

}  // namespace TarnGUI
