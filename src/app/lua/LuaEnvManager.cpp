#include "app/lua/LuaEnvManager.h"

#include "app/lua/GivenRights.h"
#include "core/content/Loader.h"
#include "engine/asset/Resources.h"
#include "engine/object/Clock.h"
#include "engine/text/Text.h"
#include "platform/Android.h"
#include "ui/pages/ConfirmPage.h"

// Never destroyed: bound functions may go after `main`.
static Ref<LuaState>&env = *new Ref<LuaState>, &ofGameServer = *new Ref<LuaState>, &ofRoom = *new Ref<LuaState>;

std::optional<std::string> LuaEnvManager::FindScript(const std::string& module) {
  try {
    if (const auto script = Loader::LuaLoader(module)) return script->Text;
  } catch (const std::exception&) {
    // Content that is out of order must not keep the built-in scripts from running.
  }
  for (const char* folder : {"", "scripts/"}) {
    if (const auto script = Resources::Load<TextAsset>(folder + module)) return script->Text;
  }
  Log::Error(Format("{0}文件不存在!", module));
  return {};
}

static const Ref<LuaState>& Open(Ref<LuaState>& state, const ScriptRights& rights) {
  if (!state || state->Ended()) {
    state = LuaState::Create(rights, state);
    state->AddLoader(LuaEnvManager::FindScript);
  }
  return state;
}
const Ref<LuaState>& LuaEnvManager::Env() { return Open(env, {}); }

static List RunForServer(const char* server, Ref<LuaState>& state, const ScriptRights& rights,
                         const std::string& script) {
  Log::Info(std::string("The ") + server + " runs a script:\n" + script);
  return Open(state, rights)->Run(script);
}
List LuaEnvManager::RunForGameServer(const std::string& script) {
  return RunForServer("game server", ofGameServer, GivenRights::GameServer, script);
}
List LuaEnvManager::RunForRoom(const std::string& script) {
  return RunForServer("room's server", ofRoom, GivenRights::Room, script);
}

void LuaEnvManager::Unload() { env = ofGameServer = ofRoom = nullptr; }

void LuaEnvManager::LoadMainSctipt() {
  constexpr int64_t kSteps = 100'000'000;  // about a second: a loop without end would hold up each start
  try {
    Env()->Run("require 'luaScript_main'", "chunk", kSteps);
  } catch (const std::exception& error) {
    Log::Error("Lua 脚本载入报错! 请检查 luaScript_main " + std::string(error.what()));
  }
  try {
    if (!FuncMgr) FuncMgr = New<LuaFuncMgr>();
    FuncMgr->Refresh(*Env());
  } catch (const std::exception& error) {
    Log::Error("Lua 环境初始化失败!请检查 lua 脚本!" + std::string(error.what()));
  }
}

static Routine WaitAndCall(Value toYield, Action<> callback) {
  co_await toYield;
  callback();
}

void LuaEnvManager::YieldAndCallback(Value toYield, Action<> callback) {
  Run(WaitAndCall(std::move(toYield), std::move(callback)));
}

void LuaEnvManager::Update() {
  if (Clock::Real() - _lastTick <= 1) return;
  _lastTick = Clock::Real();
  for (const auto& state : {env, ofGameServer, ofRoom}) {
    if (state && !state->Ended()) state->Tick();
  }
}

/// A script wanted to replace a method that can't be replaced: the player's game lacks a correction.
static void WatchForFailedOverrides(const Log::Entry& entry) {
  if (entry.Type != LogType::Exception || entry.Text.find("LuaException") == entry.Text.npos ||
      entry.Text.find("no override slot") == entry.Text.npos) {
    return;
  }
  TarnGUI::ConfirmPage::Show("部署有问题", "热修复没有生效", "Ok", [] {});
  Android::ShowToast("热修复没有生效");
}

void LuaEnvManager::Construct() {
  Log::Unlisten(_logListener);
  _logListener = Log::Listen(WatchForFailedOverrides);
}

void LuaEnvManager::Release() { Log::Unlisten(_logListener); }
