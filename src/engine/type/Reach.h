#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/type/Error.h"

// Which files the client may touch: those in its own folders, and those that its start-up options name. Whatever opens,
// changes or removes a file by a path that somebody else may have a say in asks here first, since scripts from outside
// can call nearly everything:
//   std::ofstream file(Reachable(path));

/// Gives the path. Throws FileError when it leads elsewhere.
const std::string& Reachable(const std::string& path);

/// From now on only these paths can be reached, with all below them; before that, as in tools and tests, all can. Files
/// that begin with `secret` stay closed, too, except inside `InSecret`, and those that begin with one of `content` to
/// scripts from outside.
void LimitReach(std::vector<std::string> paths, std::string secret, std::vector<std::string> content);
void InSecret(const std::function<void()>& function);

/// While one exists, this thread does what a script from outside wants, if `isGuest`.
class GuestTurn {
 public:
  explicit GuestTurn(bool isGuest) : _before(Is) { Is |= isGuest; }
  ~GuestTurn() { Is = _before; }
  GuestTurn(const GuestTurn&) = delete;

  static thread_local bool Is;

 private:
  const bool _before;
};
/// Of such a script: whoever logs it does that in its place.
struct GuestError : LuaError {
  using LuaError::LuaError;
};
