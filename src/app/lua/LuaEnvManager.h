#pragma once
#include <optional>
#include <string>

#include "app/lua/LuaFuncMgr.h"
#include "core/MonoSingleton.h"

/// Owns the states in which the game's scripts run: those of the content, and one for each kind of server. What they
/// may do stands in `GivenRights`.
class LuaEnvManager : public MonoSingleton<LuaEnvManager> {
 public:
  /// Made with the first use. Its `require` finds scripts in the content, then among the built-in assets.
  static const Ref<LuaState>& Env();
  /// Run what a server has sent, and give what that returns.
  static List RunForGameServer(const std::string& script);
  static List RunForRoom(const std::string& script);
  /// The next use makes a new state: for new content. Functions that were bound from the old one still work.
  static void Unload();
  /// The text of a module, as `require` finds it.
  static std::optional<std::string> FindScript(const std::string& module);

  /// Runs the content's main script and binds `FuncMgr`. Errors are logged.
  void LoadMainSctipt();
  /// None before the main script has run.
  Ref<LuaFuncMgr> FuncMgr;

  /// For scripts: waits for a task, a pause or (none) one frame, then calls back.
  void YieldAndCallback(Value toYield, Action<> callback);

  void Update() override;

 protected:
  void Construct() override;
  void Release() override;

 private:
  double _lastTick = 0;
  int _logListener = 0;
};
