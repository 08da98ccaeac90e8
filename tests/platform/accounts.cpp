#include "local/Accounts.h"

#include <doctest/doctest.h>
#include <httplib.h>

#include "engine/asset/Json.h"
#include "engine/object/Frame.h"
#include "platform/accounts/UserAccountMgr.h"
#include "tests/Becomes.h"
#include "tests/Heard.h"
#include "tests/core/Fixtures.h"

using namespace GameFramework;

namespace {

/// The account service behind a socket, with a client. `Odd` is what it answers in the service's place.
struct AccountLine {
  AccountLine() {
    OpenEmptyScene();
    Service.SendSms = [this](const std::string&, const std::string& code) { Code = code; };
    _server.set_keep_alive_max_count(1);  // else stopping waits for idle connections
    Service.Serve(_server);
    _server.set_pre_routing_handler([this](const httplib::Request&, httplib::Response& reply) {
      if (!Odd) return httplib::Server::HandlerResponse::Unhandled;
      reply.status = 500;
      reply.set_content(*Odd, "text/html");
      return httplib::Server::HandlerResponse::Handled;
    });
    const int port = _server.bind_to_any_port("127.0.0.1");
    _thread = std::thread([this] { _server.listen_after_bind(); });
    Client = &SceneObject::Create("client")->Add<UserAccountMgr>();
    Client->SettingsLoader = [port](const std::string&) {
      const auto settings = New<UserAccountSettings>();
      settings->_baseUrl = "http://127.0.0.1:" + std::to_string(port);
      return settings;
    };
  }
  ~AccountLine() {
    _server.stop();
    _thread.join();
  }

  /// The result of a request: `Ask(&UserAccountMgr::Login, "number", "password")`.
  template <class... P, class... A>
  AccountResult Ask(void (UserAccountMgr::*request)(P...), const A&... arguments) {
    std::optional<AccountResult> result;
    ((*Client).*request)(arguments..., [&](const AccountResult& answer) { result = answer; });
    CHECK(!result);
    REQUIRE(Becomes([&] { return result.has_value(); }));
    return *result;
  }

  World Players;
  Accounts Service{Players};
  Ref<UserAccountMgr> Client;
  std::string Code;  // by the last SMS
  std::optional<std::string> Odd;

 private:
  httplib::Server _server;
  std::thread _thread;
};

constexpr const char *kMarta = "13800000001", *kEve = "13800000002";

}  // namespace

TEST_CASE("an account by phone: sign-up, login, new password, another player") {
  AccountLine line;
  using Mgr = UserAccountMgr;
  const std::string password = "a\"b\\c\n密码";
  CHECK(line.Ask(&Mgr::Login, kMarta, password).code == AcountResultCode::PhoneNumError);

  CHECK(line.Ask(&Mgr::RequestSmsCode, kMarta).Success());
  const std::string code = line.Code;
  CHECK(code.size() == 6);
  CHECK(line.Ask(&Mgr::SignUp, kEve, code, password).code == AcountResultCode::SmsCodeError);
  CHECK(line.Ask(&Mgr::ResetPassword, code, password).code == AcountResultCode::SmsCodeError);  // another purpose
  CHECK(line.Ask(&Mgr::SignUp, kMarta, code, "short").code == AcountResultCode::PasswordTooShort);
  const auto marta = line.Ask(&Mgr::SignUp, kMarta, code, password);
  REQUIRE(marta.Success());
  CHECK(marta.userId.size() == 32);
  CHECK(line.Ask(&Mgr::SignUp, kMarta, code, password).code == AcountResultCode::PhoneNumError);  // taken
  CHECK(line.Ask(&Mgr::Login, kMarta, password).userId == marta.userId);
  for (const auto& [key, value] : line.Players.Common().Keys) CHECK(value.Text().find("密码") == std::string::npos);

  CHECK(line.Ask(&Mgr::ForgotPassword, kEve).code == AcountResultCode::PhoneNumError);
  CHECK(line.Ask(&Mgr::ForgotPassword, kMarta).Success());
  line.Players.Now = [before = line.Players.Now] { return before() + 601'000; };
  CHECK(line.Ask(&Mgr::ResetPassword, line.Code, "new password").code == AcountResultCode::SmsCodeError);  // too late
  CHECK(line.Ask(&Mgr::ForgotPassword, kMarta).Success());
  CHECK(line.Ask(&Mgr::ResetPassword, line.Code, "new password").Success());
  CHECK(line.Ask(&Mgr::Login, kMarta, password).code == AcountResultCode::PhoneNumError);

  // The account tells whose it is, and changes hands only when that is confirmed.
  CHECK(line.Ask(&Mgr::BindingAcount, kMarta, "new password", "guest", false).userId == marta.userId);
  CHECK(line.Ask(&Mgr::BindingAcount, kMarta, "new password", "guest", true).userId == "guest");
  CHECK(line.Ask(&Mgr::Login, kMarta, "new password").userId == "guest");

  // After five wrong guesses even the right password has to wait.
  for (int i = 0; i < 5; i++) line.Ask(&Mgr::Login, kMarta, "guess");
  CHECK(!line.Ask(&Mgr::Login, kMarta, "new password").Success());
  line.Players.Steady = [before = line.Players.Steady] { return before() + 61'000; };
  CHECK(line.Ask(&Mgr::Login, kMarta, "new password").Success());
}

TEST_CASE("whatever the service answers, somebody without a user id is not logged in") {
  AccountLine line;
  line.Client->ShowLog = true;
  const std::pair<const char*, int> answers[] = {
      {"", AcountResultCode::JSONParseError},
      {"<html>Bad gateway</html>", AcountResultCode::JSONParseError},
      {"{}", AcountResultCode::JSONParseError},
      {"[1]", AcountResultCode::JSONParseError},
      {R"({"code": "much"})", AcountResultCode::JSONParseError},
      {R"({"code": 0})", AcountResultCode::JSONParseError},
      {R"({"code": -1, "userId": "x"})", AcountResultCode::ParamInComplete},
  };
  const Heard heard;
  for (const auto& [answer, code] : answers) {
    CAPTURE(answer);
    line.Odd = answer;
    CHECK(line.Ask(&UserAccountMgr::Login, kMarta, "secret word").code == code);
  }
  line.Odd = "[]";
  CHECK(line.Ask(&UserAccountMgr::RequestSmsCode, kMarta).code == AcountResultCode::JSONParseError);
  line.Odd = "{}";
  CHECK(line.Ask(&UserAccountMgr::RequestSmsCode, kMarta).Success());
  for (const std::string& text : heard.Texts) CHECK(text.find("secret word") == text.npos);

  line.Odd.reset();
  for (const char* body : {"", "{", "[]", R"({"phoneNumber": 1, "password": "secret word", "game": "TR3"})"}) {
    CHECK(line.Service.Answer("/user/login", body)["code"] == Value(AcountResultCode::ParamInComplete));
  }
}
