#include "app/console/CLILuaDebug.h"

#include "app/lua/LuaEnvManager.h"
#include "engine/object/Clock.h"
#include "engine/script/LuaState.h"
#include "engine/text/Text.h"
#include "engine/type/Error.h"

namespace CLI {

Result CLILuaDebug::ExecuteJob(Job job) {
  constexpr int64_t kSteps = 100'000'000;  // about a second: a loop without end must not take the game along
  Log::Info(job.Data);
  if (EqualsAnyCase(job.Data, "CC")) {
    ClearCache();
    return Result::Success("Clear Cache");
  }
  std::string before;
  for (const std::string& statement : _privateAccessibles) before += statement + "\n";
  for (const auto& [name, statement] : _cachedLocalVariables) before += statement + "\n";
  if (EqualsAnyCase(job.Data, "PC")) {
    Log::Info(before);
    return Result::Success("Print Cache");
  }

  if (!_luaenv) {
    _luaenv = LuaState::Create();
    _luaenv->AddLoader(LuaEnvManager::FindScript);
  }
  std::string text;
  for (const Value& value : _luaenv->Run((CacheLocalVariable ? before : "") + job.Data, "chunk", kSteps))
    text += value.Text() + "\n";
  if (CacheLocalVariable) Remember(job.Data);
  return Result::Success(text);
}

void CLILuaDebug::Remember(const std::string& line) {
  const auto compiles = [&](const std::string& text) {
    try {
      _luaenv->Load(text);
      return true;
    } catch (const LuaError&) {
      return false;
    }
  };
  std::string statement;
  for (const std::string_view part : Split(line, ';')) {
    // The semicolon may stand in a text or a function as well: a part that is no whole statement goes on behind it.
    statement = statement.empty() ? std::string(Trim(part)) : statement + ";" + std::string(part);
    if (!compiles(statement)) continue;
    const std::string whole = std::exchange(statement, {});
    if (whole.starts_with("private(")) _privateAccessibles.push_back(whole);
    const size_t equals = whole.find('=');
    if (!whole.starts_with("local ") || equals == whole.npos) continue;
    const std::string name(Trim(std::string_view(whole).substr(6, equals - 6)));
    const auto known = std::ranges::find(_cachedLocalVariables, name, &std::pair<std::string, std::string>::first);
    if (known != _cachedLocalVariables.end()) {
      known->second = whole;
    } else {
      _cachedLocalVariables.emplace_back(name, whole);
    }
  }
}

void CLILuaDebug::ClearCache() {
  _privateAccessibles.clear();
  _cachedLocalVariables.clear();
}

void CLILuaDebug::Update() {
  CLIDebug::Update();
  if (!_luaenv || Clock::Game() - _lastTick < 1) return;
  _lastTick = Clock::Game();
  _luaenv->Tick();
}

void CLILuaDebug::OnSceneUnloaded(const Ref<Scene>&) { ClearCache(); }

void CLILuaDebug::OnDestroy() {
  CLIDebug::OnDestroy();
  _luaenv = nullptr;
}

}  // namespace CLI
