#pragma once
#include <cstdint>
#include <string_view>

#include "engine/type/Error.h"

/// What the client does for its player, but not for everybody whose wishes it carries out. Scripts have the rights that
/// `app/lua/GivenRights.cpp` gives them.
enum class Right : uint8_t {
  OpenFiles = 1,
  ChangeContent = 2,  // the files that came with the game or an update
  Store = 4,          // what is still there at the next start
  Send = 8,           // to servers and other programs
  FillLog = 16,       // without end
};
/// Several of them.
using Rights = uint8_t;
inline constexpr Rights kNoRights = 0, kAllRights = 0xFF;
constexpr Rights AllBut(Right right) { return kAllRights & ~static_cast<Rights>(right); }

/// While one exists, this thread does what somebody with these rights wants; inside another errand it has no more than
/// that. What goes on later still belongs to it. So whoever puts callbacks off keeps them as they come back from here:
///   _waiting.push_back(Errand::Keep(std::move(callback)));
class Errand {
 public:
  enum Kind { Begins, GoesOn };
  /// One that goes on has just these rights: the client does what it has begun, or sees to matters of its own.
  explicit Errand(Rights rights, Kind kind = Begins) : _before(_now) { _now = kind == GoesOn ? rights : rights & _now; }
  ~Errand() { _now = _before; }
  Errand(const Errand&) = delete;

  static Rights Now() { return _now; }
  static bool Has(Right right) { return _now & static_cast<Rights>(right); }
  template <class F>
  static F Keep(F callback) {
    if (_now == kAllRights || !callback) return callback;
    return [callback = std::move(callback), begun = _now]<class... A>(A&&... arguments) {
      const Errand errand(begun, GoesOn);
      return callback(std::forward<A>(arguments)...);
    };
  }

 private:
  static thread_local Rights _now;
  const Rights _before;
};

/// Whether the present errand has this right. Without it the deed is left out, and the log tells what somebody wanted:
///   if (!May(Right::Store, "call ", method)) return;
bool May(Right right, std::string_view deed, std::string_view what = {});

/// Of a script from outside: whoever logs it does that in its place.
struct GuestError : LuaError {
  using LuaError::LuaError;
};
