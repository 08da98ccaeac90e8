#pragma once
#include <string>

#include "engine/type/Func.h"

/// The player's account with the store that sold him the game. On this system there is no store with accounts, so
/// nobody is logged in, and a login says so.
class SocialManager {
 public:
  /// The callback gets the account's id, or what went wrong.
  static void Authenticate(const Action<bool, std::string>& callback);
  static bool Authed();
  static std::string GetUserId();
  static void Logout();
};
