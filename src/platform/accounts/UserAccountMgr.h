#pragma once
#include "engine/object/SceneObject.h"
#include "platform/accounts/UserAccountSettings.h"

namespace GameFramework {

struct AcountResultCode {
  static constexpr int SuccessCode = 0;
  // What the service says.
  static constexpr int ParamInComplete = -1;
  static constexpr int PhoneNumError = -2;
  static constexpr int SmsCodeError = -3;
  static constexpr int PasswordTooShort = -4;
  static constexpr int GameSymbolError = -5;
  // What the client says itself.
  static constexpr int JSONParseError = -99998;
  static constexpr int NetworkError = -99999;
};

/// How a request of the account service has ended.
struct AccountResult {
  int code = AcountResultCode::SuccessCode;
  std::string userId;  // logs the player in to the game

  bool Success() const { return code == AcountResultCode::SuccessCode; }
};

/// Asks the service that keeps the game's own accounts, which go by phone numbers. Each callback runs once, in a later
/// frame, unless the component is gone by then. Throws when there are no settings.
class UserAccountMgr : public Component {
 public:
  using Callback = Action<AccountResult>;

  /// Gives the settings of a name.
  Func<Ref<UserAccountSettings>(std::string)> SettingsLoader;
  /// Logs where requests go, and how they end; never what they say.
  bool ShowLog = false;

  void Login(const std::string& phoneNum, const std::string& password, Callback callback);
  void RequestSmsCode(const std::string& phoneNum, Callback callback);
  void SignUp(const std::string& phoneNum, const std::string& smsCode, const std::string& password, Callback callback);
  void ForgotPassword(const std::string& phoneNum, Callback callback);
  /// Gives a new password to the number that has got the code.
  void ResetPassword(const std::string& smsCode, const std::string& password, Callback callback);
  /// Gives the account this player. If it has another player already, that is only changed with `confirm`.
  void BindingAcount(const std::string& phoneNum, const std::string& password, const std::string& userId, bool confirm,
                     Callback callback);

 private:
  const UserAccountSettings& CheckUserAccountSettings();
  /// `givesUser`: an answer without a user counts as a failure.
  void Send(std::string UserAccountSettings::*path, const Dictionary& body, bool givesUser, Callback callback);
  Routine Request(std::string address, std::string body, bool givesUser, Callback callback);

  Ref<UserAccountSettings> _userAccountSettings;
};

}  // namespace GameFramework
