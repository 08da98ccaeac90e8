#pragma once
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "local/World.h"

namespace httplib {
class Server;
}

/// Stands in for the service of the game's own accounts, which go by phone numbers. It keeps digests of passwords only.
class Accounts {
 public:
  explicit Accounts(World& world) : _world(world) {}

  /// Brings a code to the owner of a phone.
  std::function<void(const std::string& number, const std::string& code)> SendSms = [](const auto&, const auto&) {};

  void Serve(httplib::Server& server);
  /// The reply to a request with a JSON body, by its path.
  Value Answer(const std::string& path, const std::string& body);
  /// The last code that a phone has got; empty when there is none.
  std::string LastSms(const std::string& number);

 private:
  struct Fields;
  using Request = Dictionary (Accounts::*)(const Fields& fields);
  static const std::map<std::string, Request>& Requests();

  Dictionary Login(const Fields& fields);
  Dictionary SignUp(const Fields& fields);
  Dictionary BindingAcount(const Fields& fields);
  Dictionary RequestSmsCode(const Fields& fields);
  Dictionary ForgotPassword(const Fields& fields);
  Dictionary ResetPassword(const Fields& fields);

  /// Refuses a wrong guess with `code`, and after five of them within a minute right ones, too.
  void Try(const std::string& who, int code, bool isRight);
  Dictionary Send(const std::string& number, const char* purpose);
  /// The phone number that was sent this code for this purpose; empty when there is none. The code is used up then.
  std::string TakeSms(const std::string& code, const char* purpose);
  /// Checks game, number and password; gives the account.
  Dictionary Open(const Fields& fields);
  void Keep(const std::string& number, const std::string& password, const std::string& userId);

  World& _world;
  std::map<std::string, std::vector<int64_t>> _mistakes;  // times of wrong guesses, by who made them
};
