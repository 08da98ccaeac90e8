// What scripts from outside get in place of Lua's own functions that may run for ever inside of C, where no steps are
// counted.
#include <cmath>

#include "engine/script/Binding.h"
#include "engine/type/Error.h"

namespace detail {

constexpr auto kLongest = std::chrono::seconds(1);  // of one call from the client

bool Binding::IsLate() const { return std::chrono::steady_clock::now() > Entered + kLongest; }

/// They have a tenth of all time or so. What they don't use adds up, to what a whole script may need.
void Binding::LetIn() {
  constexpr double kSteps = 10'000'000, kEachSecond = kSteps;
  const auto now = std::chrono::steady_clock::now();
  const double rested = kEachSecond * std::chrono::duration<double>(now - Entered).count();
  Steps = static_cast<int64_t>(std::min(static_cast<double>(Steps) + rested, kSteps));
  Entered = now;
}

void CheckEnumerator(lua_State* L, const Value& now, const Value& given) {
  const auto* place = now.Peek<EnumValue>();
  if (!place || !BindingOf(L).ForGuests || place->Type->Enumerators.empty()) return;
  const auto number = given.To<int64_t>();
  if (number && !place->Type->Find(*number)) {
    throw ArgumentError(std::string(place->Type->Name) + " has no member " + given.Text() + ".");
  }
}

namespace {

double Length(lua_State* L, int index) {
  size_t length = 0;
  luaL_checklstring(L, index, &length);
  return static_cast<double>(length);
}

/// Each repetition in a pattern may try every length, at every place.
double CostOfSearch(lua_State* L) {
  const double length = Length(L, 1) + 1;
  if (lua_toboolean(L, 4)) return length * Length(L, 2);  // `find` without a pattern
  const std::string pattern = luaL_checkstring(L, 2);
  const auto repeats = [](char c) { return std::strchr("*+-?b", c) != nullptr; };
  return std::pow(length, 1 + std::ranges::count_if(pattern, repeats)) * static_cast<double>(pattern.size() + 1);
}
double CostOfRepetition(lua_State* L) { return luaL_checknumber(L, 2); }
/// `From` and `To` are the arguments that say which items.
template <int From, int To>
double CostOfItems(lua_State* L) {
  luaL_checktype(L, 1, LUA_TTABLE);
  if (luaL_getmetafield(L, 1, "__len") != LUA_TNIL) throw ArgumentError("This table says itself how long it is.");
  return From ? luaL_optnumber(L, To, 0) - luaL_optnumber(L, From, 0) : 0;
}

/// Lua's own function, which it holds, unless that would take too long.
template <double (*Cost)(lua_State* L)>
int Limited(lua_State* L) {
  constexpr double kMost = 1e8;  // a third of a second, at worst
  if (Cost(L) > kMost || BindingOf(L).IsLate()) throw ArgumentError("This takes too long for a script from outside.");
  lua_pushvalue(L, lua_upvalueindex(1));
  lua_insert(L, 1);
  lua_call(L, lua_gettop(L) - 1, LUA_MULTRET);
  return lua_gettop(L);
}

constexpr struct {
  const char *Library, *Function;
  lua_CFunction Limited;
} limited[] = {
    {"string", "find", Guarded<Limited<CostOfSearch>>},       {"string", "match", Guarded<Limited<CostOfSearch>>},
    {"string", "gmatch", Guarded<Limited<CostOfSearch>>},     {"string", "gsub", Guarded<Limited<CostOfSearch>>},
    {"string", "rep", Guarded<Limited<CostOfRepetition>>},    {"table", "move", Guarded<Limited<CostOfItems<2, 3>>>},
    {"table", "concat", Guarded<Limited<CostOfItems<3, 4>>>}, {"table", "insert", Guarded<Limited<CostOfItems<0, 0>>>},
    {"table", "remove", Guarded<Limited<CostOfItems<0, 0>>>}, {"table", "sort", Guarded<Limited<CostOfItems<0, 0>>>},
    {"table", "unpack", Guarded<Limited<CostOfItems<2, 3>>>},
};

/// Where a script fails since its steps are used up, Lua would run its handler without counting.
constexpr const char* kPrelude = R"(
  local pcall, pack, unpack = pcall, table.pack, table.unpack
  function xpcall(f, handler, ...)
    local results = pack(pcall(f, ...))
    if results[1] then return unpack(results, 1, results.n) end
    return false, handler(results[2])
  end
  collectgarbage = nil)";

}  // namespace

void OpenForGuests(lua_State* L) {
  if (!Load(L, kPrelude, "guests") || lua_pcall(L, 0, 0, 0) != LUA_OK) throw LuaError(lua_tostring(L, -1));
  for (const auto& [library, function, mine] : limited) {
    lua_getglobal(L, library);
    lua_getfield(L, -1, function);
    lua_pushcclosure(L, mine, 1);
    lua_setfield(L, -2, function);
    lua_pop(L, 1);
  }
}
}  // namespace detail
