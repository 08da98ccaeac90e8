#pragma once
#include <string>
#include <utility>
#include <vector>

#include "app/console/CLIDebug.h"

class LuaState;

namespace CLI {

/// The console that runs every line which is no command as Lua, in a state of its own.
class CLILuaDebug : public CLIDebug {
 public:
  /// What a line declares as local, and what it opens with `private`, is there for the lines behind it.
  bool CacheLocalVariable = true;
  void ClearCache();

  Result ExecuteJob(Job job) override;
  void Update() override;
  void OnSceneUnloaded(const Ref<Scene>& scene) override;
  void OnDestroy() override;

 private:
  void Remember(const std::string& line);

  Ref<LuaState> _luaenv;
  std::vector<std::string> _privateAccessibles;
  std::vector<std::pair<std::string, std::string>> _cachedLocalVariables;  // name and statement
  double _lastTick = 0;
};

}  // namespace CLI
