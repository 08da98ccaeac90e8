/*
 * Sends the account service its requests as JSON and turns whatever comes back into one
 * AccountResult. Each public method builds a body and names the settings field that holds its
 * path; Send joins that path to the base address and runs Request, which posts, waits, lets Read
 * judge the reply and calls back. Settings are loaded at the first need and shared by all
 * requests.
 */
#include "platform/accounts/UserAccountMgr.h"

#include "engine/asset/Json.h"
#include "engine/net/WebRequest.h"
#include "engine/text/Text.h"
#include "engine/type/Error.h"
#include "engine/type/Log.h"
#include "platform/Utility.h"

using namespace GameFramework;
using Settings = UserAccountSettings;

const UserAccountSettings& UserAccountMgr::CheckUserAccountSettings() {
  // Settings that were found are kept. While the loader gives none the field stays empty, so the
  // next call asks it again.
  if (!_userAccountSettings && SettingsLoader) _userAccountSettings = SettingsLoader("UserAccountSettings");
  if (!_userAccountSettings) throw Error("_userAccountSettings not Loaded");
  return *_userAccountSettings;
}

// ---------------------------------------------------------------- what can be asked

void UserAccountMgr::Login(const std::string& phoneNum, const std::string& password, Callback callback) {
  const std::string game = CheckUserAccountSettings().Game;
  // The member pointer picks the path from the loaded settings in Send. The flag `true` demands a
  // user id in the answer, since a login is useless without one.
  Send(&Settings::_login, {{"phoneNumber", phoneNum}, {"password", password}, {"game", game}}, true, callback);
}
void UserAccountMgr::RequestSmsCode(const std::string& phoneNum, Callback callback) {
  Send(&Settings::_requestSmsCode, {{"phoneNumber", phoneNum}}, false, callback);
}
void UserAccountMgr::SignUp(const std::string& phoneNum, const std::string& smsCode, const std::string& password,
                            Callback callback) {
  const std::string game = CheckUserAccountSettings().Game;
  Send(&Settings::_signUp, {{"phoneNumber", phoneNum}, {"password", password}, {"game", game}, {"smsCode", smsCode}},
       true, callback);
}
void UserAccountMgr::ForgotPassword(const std::string& phoneNum, Callback callback) {
  Send(&Settings::_forgotPassword, {{"phoneNumber", phoneNum}}, false, callback);
}
void UserAccountMgr::ResetPassword(const std::string& smsCode, const std::string& password, Callback callback) {
  Send(&Settings::_resetPassword, {{"newPassword", password}, {"smsCode", smsCode}}, false, callback);
}
void UserAccountMgr::BindingAcount(const std::string& phoneNum, const std::string& password, const std::string& userId,
                                   bool confirm, Callback callback) {
  const std::string game = CheckUserAccountSettings().Game;
  // No user id is demanded of the answer, as the caller has supplied it.
  Send(&Settings::_bindingAcount,
       {{"phoneNumber", phoneNum}, {"password", password}, {"game", game}, {"userId", userId}, {"confirm", confirm}},
       false, callback);
}

// ---------------------------------------------------------------- request and answer

void UserAccountMgr::Send(std::string Settings::*path, const Dictionary& body, bool givesUser, Callback callback) {
  // Missing settings throw here, in the caller's own call, before a routine has started.
  const Settings& settings = CheckUserAccountSettings();
  Run(Request(settings._baseUrl + settings.*path, Json::Write(body), givesUser, std::move(callback)));
}

/// Reads an answer, whatever has become of it on the way.
static AccountResult Read(const std::string& reply, bool givesUser) {
  // Stands for each reply that can't be used: broken JSON, something other than a dictionary, or a
  // code that isn't a number.
  const AccountResult unreadable{.code = AcountResultCode::JSONParseError};
  try {
    const Value fields = Json::Parse(reply);
    const auto code = fields["code"].To<int>();  // 0 where there is none
    if (fields.Kind() != ValueKind::Dictionary || !code) return unreadable;
    AccountResult result{.code = *code, .userId = fields["userId"].Text()};
    // A reply of {"code":0} is a success for RequestSmsCode, but JSONParseError for Login, which
    // needs a user. A failure such as -3 keeps its code in both cases.
    return result.Success() && givesUser && result.userId.empty() ? unreadable : result;
  } catch (const std::exception&) {
    return unreadable;
  }
}

// The texts are taken by value because the routine outlives Send, whose joined address and written
// body are temporaries; references would dangle after the first wait.
Routine UserAccountMgr::Request(std::string address, std::string body, bool givesUser, Callback callback) {
  // The result starts as a failure and is replaced only if the request got through, so the single
  // callback at the end serves every outcome.
  AccountResult result{.code = AcountResultCode::NetworkError};
  const auto request = Common::Utility::PostJson(address, body);
  request->Timeout = static_cast<float>(CheckUserAccountSettings().Timeout);
  co_await request->Send();
  if (!request->NetworkError) result = Read(request->Bytes, givesUser);
  if (ShowLog) Log::Info(Format("{0}\n{1}", address, result.code));
  callback(result);
}
