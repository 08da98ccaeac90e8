#pragma once
#include <string>

#include "engine/asset/Asset.h"

namespace GameFramework {

/// Where the accounts with phone numbers are kept.
class UserAccountSettings : public Asset {
 public:
  std::string _baseUrl;
  std::string _bindingAcount = "/user/bindingacount";
  std::string _forgotPassword = "/user/forgotpassword";
  std::string _login = "/user/login";
  std::string _requestSmsCode = "/state/requestSmsCode";
  std::string _resetPassword = "/user/resetpassword";
  std::string _signUp = "/update/signup";
  std::string Game = "TR3";
  int Timeout = 20;  // seconds
};

}  // namespace GameFramework
