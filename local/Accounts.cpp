#include "local/Accounts.h"

#include <httplib.h>
#include <openssl/evp.h>

#include <random>

#include "core/data/Extensions.h"
#include "engine/asset/Identifiers.h"
#include "engine/asset/Json.h"
#include "engine/text/Text.h"
#include "engine/type/Log.h"
#include "local/GameServer.h"
#include "local/Goods.h"
#include "platform/accounts/UserAccountMgr.h"

using Code = GameFramework::AcountResultCode;

/// The fields of a request. All of them are texts, and a request that lacks one is refused.
struct Accounts::Fields {
  const Value Body;

  std::string Text(const char* key) const {
    const Value value = Body[key];
    if (value.Kind() != ValueKind::Text || value.Text().empty()) throw Refusal{Code::ParamInComplete};
    return value.Text();
  }
  std::string Number() const {
    constexpr size_t kLongest = 32;
    const std::string number = Text("phoneNumber");
    if (number.size() > kLongest) throw Refusal{Code::PhoneNumError};
    return number;
  }
  std::string NewPassword(const char* key) const {
    constexpr size_t kShortest = 6;
    const std::string password = Text(key);
    if (ToUtf16(password).size() < kShortest) throw Refusal{Code::PasswordTooShort};
    return password;
  }
  void CheckGame() const {
    static const std::string game = GameFramework::UserAccountSettings().Game;
    if (Text("game") != game) throw Refusal{Code::GameSymbolError};
  }
};

// ---------------------------------------------------------------- codes by SMS

constexpr const char *kSignUp = "signup", *kReset = "reset";

Dictionary Accounts::Send(const std::string& number, const char* purpose) {
  constexpr int kLifetime = 600;
  std::random_device random;
  const std::string code = Format("{0:D6}", static_cast<int>(random() % 1'000'000));
  Edit<Dictionary>(_world.Common(), ".smsCodes", [&](Dictionary& codes) {
    codes.Set(number, Dictionary{{"code", code}, {"for", purpose}, {"end", _world.Seconds() + kLifetime}});
  });
  SendSms(number, code);
  return {};
}

std::string Accounts::TakeSms(const std::string& code, const char* purpose) {
  std::string owner;
  Edit<Dictionary>(_world.Common(), ".smsCodes", [&](Dictionary& codes) {
    for (const auto& [number, sms] : codes) {
      const bool isIt = sms["code"].Text() == code && sms["for"].Text() == purpose;
      if (isIt && sms["end"].To(0.0) >= _world.Seconds()) owner = number.Text;
    }
    if (!owner.empty()) codes.Remove(owner);
  });
  return owner;
}

std::string Accounts::LastSms(const std::string& number) {
  const std::lock_guard guard(_world.Lock);
  return Read(_world.Common(), ".smsCodes")[number]["code"].Text();
}

void Accounts::Try(const std::string& who, int code, bool isRight) {
  constexpr size_t kMost = 5;
  constexpr int kWait = 60'000;
  auto& mistakes = _mistakes[who];
  std::erase_if(mistakes, [&](int64_t time) { return time + kWait < _world.Steady(); });
  if (mistakes.size() < kMost) {
    if (isRight) return;
    mistakes.push_back(_world.Steady());
  }
  throw Refusal{code};
}

// ---------------------------------------------------------------- passwords

/// Slow on purpose, so that somebody who steals the file can't try many passwords.
static std::string Digest(const std::string& password, const std::string& salt) {
  constexpr int kRounds = 100'000;
  std::string bytes(32, '\0');
  PKCS5_PBKDF2_HMAC(password.data(), static_cast<int>(password.size()), reinterpret_cast<const uint8_t*>(salt.data()),
                    static_cast<int>(salt.size()), kRounds, EVP_sha256(), static_cast<int>(bytes.size()),
                    reinterpret_cast<uint8_t*>(bytes.data()));
  return ToHexString(bytes);
}

void Accounts::Keep(const std::string& number, const std::string& password, const std::string& userId) {
  const std::string salt = NewIdentifier();
  EditPart(_world.Common(), ".accounts", number, [&](Dictionary& account) {
    account = {{"salt", salt}, {"digest", Digest(password, salt)}, {"userId", userId}};
  });
}

static Dictionary Find(World& world, const std::string& number) {
  return Read(world.Common(), ".accounts")[number].Entries();
}

Dictionary Accounts::Open(const Fields& fields) {
  fields.CheckGame();
  const std::string number = fields.Number(), password = fields.Text("password");
  const Dictionary account = Find(_world, number);
  const bool isRight = account.Size() > 0 && Digest(password, account["salt"].Text()) == account["digest"].Text();
  Try(number, Code::PhoneNumError, isRight);
  return account;
}

// ---------------------------------------------------------------- requests

Dictionary Accounts::Login(const Fields& fields) { return {{"userId", Open(fields)["userId"]}}; }

Dictionary Accounts::RequestSmsCode(const Fields& fields) { return Send(fields.Number(), kSignUp); }
Dictionary Accounts::ForgotPassword(const Fields& fields) {
  const std::string number = fields.Number();
  if (Find(_world, number).Size() == 0) throw Refusal{Code::PhoneNumError};
  return Send(number, kReset);
}

Dictionary Accounts::SignUp(const Fields& fields) {
  fields.CheckGame();
  const std::string number = fields.Number(), password = fields.NewPassword("password");
  if (Find(_world, number).Size() > 0) throw Refusal{Code::PhoneNumError};
  Try(number, Code::SmsCodeError, TakeSms(fields.Text("smsCode"), kSignUp) == number);
  const std::string userId = NewIdentifier();
  Keep(number, password, userId);
  return {{"userId", userId}};
}

Dictionary Accounts::ResetPassword(const Fields& fields) {
  const std::string password = fields.NewPassword("newPassword");
  const std::string number = TakeSms(fields.Text("smsCode"), kReset);
  Try("", Code::SmsCodeError, !number.empty());
  Keep(number, password, Find(_world, number)["userId"].Text());
  return {};
}

/// Gives the account another player. Without `confirm` the reply only tells whose it is.
Dictionary Accounts::BindingAcount(const Fields& fields) {
  const std::string userId = fields.Text("userId");
  const Dictionary account = Open(fields);
  if (!fields.Body["confirm"].To(false)) return {{"userId", account["userId"]}};
  EditPart(_world.Common(), ".accounts", fields.Number(), [&](Dictionary& kept) { kept.Set("userId", userId); });
  return {{"userId", userId}};
}

// ---------------------------------------------------------------- requests by path

const std::map<std::string, Accounts::Request>& Accounts::Requests() {
  static const std::map<std::string, Request> requests{
      {"/user/login", &Accounts::Login},
      {"/state/requestSmsCode", &Accounts::RequestSmsCode},
      {"/user/forgotpassword", &Accounts::ForgotPassword},
      {"/update/signup", &Accounts::SignUp},
      {"/user/resetpassword", &Accounts::ResetPassword},
      {"/user/bindingacount", &Accounts::BindingAcount},
  };
  return requests;
}

Value Accounts::Answer(const std::string& path, const std::string& body) {
  const std::lock_guard guard(_world.Lock);
  Dictionary reply;
  int code = Code::SuccessCode;
  try {
    const Fields fields{Json::Parse(body)};
    _world.Run(_world.Common(), [&] { reply = (this->*Requests().at(path))(fields); });
  } catch (const Refusal& refusal) {
    code = refusal.Code;
  } catch (const std::exception&) {  // its text may quote the body, with a password
    code = Code::ParamInComplete;
  }
  reply.Set("code", code);
  Log::Info(path + " " + std::to_string(code));
  return reply;
}

void Accounts::Serve(httplib::Server& server) {
  using httplib::Request, httplib::Response;
  for (const auto& [path, answer] : Requests()) {
    server.Post(path, [this](const Request& request, Response& response) {
      response.set_content(Json::Write(Answer(request.path, request.body)), "application/json");
    });
  }
  if (!_world.IsWalk) return;
  // Scripts have no phone, so they read their SMS here.
  server.Get(R"(/sms/(\w+))", [this](const Request& request, Response& response) {
    response.set_content(LastSms(request.matches[1]), "text/plain");
  });
}
