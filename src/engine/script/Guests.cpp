// What scripts from outside may use, and what they may not do.
#include "engine/script/Binding.h"
#include "engine/type/Error.h"
#include "engine/type/Memory.h"

namespace detail {

/// Scripts from outside get about a tenth of all steps and a third of all time. What they don't use adds up, to what
/// one long script may need.
void Binding::LetIn() {
  constexpr double kSteps = 10'000'000, kStepsEachSecond = kSteps, kSeconds = 2, kSecondsEachSecond = 0.5;
  const auto now = std::chrono::steady_clock::now();
  const double rested = std::chrono::duration<double>(now - _left).count();
  Steps = static_cast<int64_t>(std::min(static_cast<double>(Steps) + kStepsEachSecond * rested, kSteps));
  _seconds = std::min(_seconds + kSecondsEachSecond * rested, kSeconds);
  _entered = now;
}
void Binding::LetOut() {
  _left = std::chrono::steady_clock::now();
  _seconds -= std::chrono::duration<double>(_left - _entered).count();
}

/// Objects that a script leaves behind take the client's memory, so all of that counts.
static size_t MemoryLimit() {
  static const size_t half = PhysicalMemory() / 2;
  return std::min(half, size_t{4} << 30);
}
const char* Binding::Excess() {
  const auto now = std::chrono::steady_clock::now();
  if (std::chrono::duration<double>(now - _entered).count() > _seconds) return "The script has run for too long.";
  if (now < _nextLook) return nullptr;
  _nextLook = now + std::chrono::milliseconds(10);
  return UsedMemory() > MemoryLimit() ? "The script has filled the memory." : nullptr;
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
