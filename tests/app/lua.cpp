/*
 * Runs Lua scripts in the game's Lua host and checks how they hand functions to C++, find each
 * other, wait, override methods and trim texts. Scripts provides the host object on top of a
 * content folder and listens to the log, where failed loads are reported. The Lua state is static,
 * so it has to be unloaded between tests, and a main script has to be installed before
 * LoadMainSctipt can find it.
 */
#include <doctest/doctest.h>

#include "app/lua/LuaEnvManager.h"
#include "app/lua/LuaUtils.h"
#include "config/modes/GameMode.h"
#include "core/content/ABManager.h"
#include "engine/asset/Resources.h"
#include "engine/object/Frame.h"
#include "engine/text/Text.h"
#include "engine/type/Error.h"
#include "tests/ContentFolder.h"
#include "tests/Heard.h"

namespace {

struct Scripts : ContentFolder {
  Scripts() { host->Add<LuaEnvManager>(); }
  // The host object goes first, then the state it used, so that the next test starts with fresh
  // globals.
  ~Scripts() {
    DestroyNow(host);
    LuaEnvManager::Unload();
  }
  LuaEnvManager& Host() const { return *LuaEnvManager::Inst(); }
  /// Puts a main script into the installed content.
  void Install(std::string_view main) const {
    // The folder of the script has to match the bundle's name. Both files are written anew on each
    // call, so a second Install replaces the script.
    Write("bundles.json", R"({"bundles": [{"name": "encrypted/script"}]})");
    Write("encrypted/script/luaScript_main.lua", main);
    REQUIRE(Pack() == std::vector<std::string>());
    Load();
  }
  bool Logged(std::string_view text) const {
    return std::ranges::any_of(heard.Texts, [=](const std::string& error) { return error.starts_with(text); });
  }

  const Ref<SceneObject> host = SceneObject::Create("host");
  Heard heard;
};

}  // namespace

TEST_CASE("the main script decides rules of battles") {
  const Scripts scripts;
  LuaEnvManager& host = scripts.Host();
  scripts.Install(R"(
      runs = (runs or 0) + 1
      function CalcMedal(result, mine, other) return result * 10 + runs end
      function GetPlayerEnterAnimIdx(mode, index, count) return mode == GameMode.BOSS and index or count end
      function GetPvpTerrain() return TerrainName.XS end)");
  host.LoadMainSctipt();
  const auto functions = host.FuncMgr;
  // On the first run, runs is 1, which gives 1 * 10 + 1 = 11. A second run in the same state would
  // make it 12.
  CHECK(functions->CalcMedal(1, 0, 0) == 11);
  CHECK(functions->GetPlayerEnterAnimIdx(GameMode::BOSS, 2, 5) == 2);
  CHECK(functions->GetPvpTerrain() == TerrainName::XS);
  // The script does not define this function, so its slot is empty and calling it throws.
  CHECK_THROWS_AS(functions->GetMissileColliderSize(GameMode::BOSS, 1), NullReference);
  host.LoadMainSctipt();
  CHECK(functions->CalcMedal(1, 0, 0) == 11);  // it has run only once

  // New content: a new state, bound to the same object. What was bound before still works.
  const auto old = functions->CalcMedal;
  LuaEnvManager::Unload();
  GameFramework::ABManager::Unload();
  // CalcMedal is defined before the endless loop, so it gets bound although the load is broken off
  // and reported. GetPvpTerrain is gone from the script, and its slot is emptied.
  scripts.Install("function CalcMedal() return 5 end while true do end");
  host.LoadMainSctipt();
  CHECK(scripts.Logged("Lua 脚本载入报错! 请检查 luaScript_main "));
  CHECK(host.FuncMgr == functions);
  CHECK(functions->CalcMedal(1, 0, 0) == 5);
  CHECK(!functions->GetPvpTerrain);
  // The old function still sees runs = 1 in its own state: -1 * 10 + 1 = -9.
  CHECK(old(-1, 0, 0) == -9);
}

TEST_CASE("scripts are found in the content, then among the built-in assets") {
  const Scripts scripts;
  scripts.Write("bundles.json", "{}");
  scripts.Write("resources/first.lua", "return 'first'");
  scripts.Write("resources/scripts/second.lua", "return 'second'");
  REQUIRE(scripts.Pack() == std::vector<std::string>());
  Resources::Open(scripts.root / "shipped/resources");
  // One script lies directly in the resources and the other under scripts/, so both places have to
  // be searched.
  CHECK(LuaEnvManager::Env()->Run("return require 'first' .. require 'second'")[0].Text() == "firstsecond");

  scripts.Host().LoadMainSctipt();
  CHECK(scripts.Logged("luaScript_main文件不存在!"));
  CHECK(scripts.Logged("Lua 脚本载入报错! 请检查 luaScript_main "));
  CHECK(!scripts.Host().FuncMgr->CalcMedal);
}

TEST_CASE("scripts wait, and the user learns of an override that does nothing") {
  const Scripts scripts;
  LuaState& env = *LuaEnvManager::Env();
  // ipairs stops at the first nil, so 0 stands in the list for "no wait" and is turned into nil in
  // the call.
  env.Run(R"(
      override(TarnGUI.ConfirmPage, "Show", function(title, message, button) shown = title .. message .. button end)
      for _, wait in ipairs {Seconds(0.1), 0} do
        LuaEnvManager.Inst():YieldAndCallback(wait ~= 0 and wait or nil, function() calls = (calls or 0) + 1 end)
      end)");
  const auto read = [&](const char* name) { return env.Run("return " + std::string(name))[0].Text(); };
  // After 0.05 seconds just the callback without a wait has run; 0.06 more makes 0.11, which is
  // past the 0.1 of the other.
  Frame::Step(0.05);
  CHECK(read("calls") == "1");
  Frame::Step(0.06);
  CHECK(read("calls") == "2");

  Log::Exception(LuaError("LuaException: something else"));
  // The variable is still unset and reads as an empty text: a Lua error that is merely logged does
  // not open the page.
  CHECK(read("shown") == "");
  CHECK_THROWS_AS(env.Run("override(LuaEnvManager, 'LoadMainSctipt', function() end)"), LuaError);
  CHECK(read("shown") == "部署有问题热修复没有生效Ok");
  // The replaced method belongs to a class that other tests may use, so the override is given up
  // here.
  env.Run("override(TarnGUI.ConfirmPage, 'Show', nil)");
}

TEST_CASE("scripts trim texts") {
  // The characters to trim may be given as texts or as the numbers Str2Char returns, which stand
  // for the first character: 'Ab' gives 65, an empty text 0. Trimming goes by whole characters,
  // not by the bytes of UTF-8, and without a list it takes spaces and tabs.
  const struct {
    const char* call;
    const char* result;
  } cases[] = {
      {"Str_Trim('  a b\t')", "a b"},
      {"Str_Trim('--a-b--', {'-'})", "a-b"},
      {"Str_TrimStart('飞机飞', {'飞', 'x'})", "机飞"},
      {"Str_TrimEnd('飞机飞', {Tarn.LuaUtils.Str2Char('飞机')})", "飞机"},
      {"Str_Trim('--', {'-'})", ""},
      {"Str2Char('')", "0"},
      {"Str2Char('Ab')", "65"},
  };
  const Scripts scripts;
  for (const auto& [call, result] : cases) {
    CAPTURE(call);
    CHECK(LuaEnvManager::Env()->Run("return Tarn.LuaUtils." + std::string(call))[0].Text() == result);
  }
}
