#include "tests/bench/engine/script.h"

#include <benchmark/benchmark.h>
#include <lua5.4/lauxlib.h>
#include <lua5.4/lualib.h>

#include "engine/script/LuaState.h"
#include "tests/bench/Limits.h"

int Tarn::Adder::Add(int a, int b) { return a - b; }

/// Lua alone: the least that a call from C++ costs.
static void LuaCall(benchmark::State& state) {
  lua_State* L = luaL_newstate();
  luaL_dostring(L, "return function(self, a, b) return a + b end");
  for (auto _ : state) {
    lua_pushvalue(L, 1);
    lua_pushnil(L);
    lua_pushinteger(L, 2);
    lua_pushinteger(L, 3);
    lua_pcall(L, 3, 1, 0);
    benchmark::DoNotOptimize(lua_tointeger(L, -1));
    lua_pop(L, 1);
  }
  lua_close(L);
}
BENCHMARK(LuaCall);

static void OverriddenMethod(benchmark::State& state) {
  const auto scripts = LuaState::Create();
  const auto adder = New<Tarn::Adder>();
  scripts->Run("override(Tarn.Adder, 'Add', function(self, a, b) return a + b end)");
  if (adder->Add(2, 3) != 5) state.SkipWithError("the method is not overridden");
  for (auto _ : state) benchmark::DoNotOptimize(adder->Add(2, 3));
  scripts->Run("override(Tarn.Adder, 'Add', nil)");
}
BENCHMARK(OverriddenMethod);

static const Limit overridden = Cost("OverriddenMethod") <= 5 * Cost("LuaCall");

static void GlobalFunction(benchmark::State& state) {
  const auto scripts = LuaState::Create();
  scripts->Run("function Add(a, b) return a + b end");
  const auto add = scripts->Global<int(int, int)>("Add");
  for (auto _ : state) benchmark::DoNotOptimize(add(2, 3));
}
BENCHMARK(GlobalFunction);

/// A thousand turns of a loop in a script.
static void Thousand(benchmark::State& state, const std::string& text) {
  const auto scripts = LuaState::Create();
  scripts->Run("a = Tarn.Adder() function Loop() local a = a for i = 1, 1000 do " + text + " end end");
  const auto loop = scripts->Global<void()>("Loop");
  for (auto _ : state) loop();
}
BENCHMARK_CAPTURE(Thousand, FieldReads, "local count = a.Count");
BENCHMARK_CAPTURE(Thousand, FieldWrites, "a.Count = i");
BENCHMARK_CAPTURE(Thousand, MethodCalls, "a:Add(i, 2)");
