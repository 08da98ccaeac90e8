#pragma once
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "local/World.h"
#include "server/calls/JsonRPCResult.h"
#include "tests/config/ConfigFolder.h"

struct Method;

/// A player who is logged in. The game server's stand-in answers his calls at once.
struct Account : ConfigFolder {
  Account();
  ~Account();

  /// What it says of the player from now on.
  void Tell(const std::string& key, const Value& value);
  /// Goes on by so many seconds.
  void Wait(int seconds);

  World world;
  Player& player;
  int Failure = 0;                // the status that calls end with in place of an answer
  std::vector<std::string> Sent;  // since the login, but for questions: "PurchaseWeapon[13,2,0]"
  /// When there is a list, the answers wait in it until somebody runs them.
  std::optional<std::vector<std::function<void()>>> Waiting;

 private:
  JsonRPCResult Ask(const JsonRPCParam& call);

  int64_t _now = 1'700'000'000'000;
  const Method* _request;
};
