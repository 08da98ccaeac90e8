// What scripts from outside may use, and what they may not do.
#include "engine/script/Binding.h"
#include "engine/type/Error.h"

namespace detail {

/// They have a tenth of all steps and a third of all time or so. What they don't use adds up, to what a whole script
/// may need.
void Binding::LetIn() {
  constexpr double kSteps = 10'000'000, kStepsEachSecond = kSteps, kSeconds = 2, kSecondsEachSecond = 0.5;
  const auto now = std::chrono::steady_clock::now();
  const double rested = std::chrono::duration<double>(now - _left).count();
  Steps = static_cast<int64_t>(std::min(static_cast<double>(Steps) + kStepsEachSecond * rested, kSteps));
  _seconds = std::min(_seconds + kSecondsEachSecond * rested, kSeconds);
  _entered = now;
}
double Binding::SecondsLeft() const {
  return _seconds - std::chrono::duration<double>(std::chrono::steady_clock::now() - _entered).count();
}
void Binding::LetOut() {
  _seconds = SecondsLeft();
  _left = std::chrono::steady_clock::now();
}

void CheckEnumerator(lua_State* L, const Value& now, const Value& given) {
  const auto* place = now.Peek<EnumValue>();
  if (!place || !BindingOf(L).ForGuests || place->Type->Enumerators.empty()) return;
  const auto number = given.To<int64_t>();
  if (number && !place->Type->Find(*number)) {
    throw ArgumentError(std::string(place->Type->Name) + " has no member " + given.Text() + ".");
  }
}

void OpenForGuests(lua_State* L) {
  if (!Load(L, kGuestLibrary, "library") || lua_pcall(L, 0, 0, 0) != LUA_OK) throw LuaError(lua_tostring(L, -1));
}
}  // namespace detail
