/*
 * Fills the controller's four flight records in two ways: from JSON text, for records not yet
 * marked as read, and through a Lua script that is handed the controller itself. A script that
 * fails doesn't stop the caller.
 */
#include "battle/units/flight/tuning/FlySystemParamsSetter.h"

#include "app/lua/LuaEnvManager.h"
#include "battle/units/flight/FlyController.h"
#include "config/ConfigDataHelper.h"
#include "core/content/Loader.h"

void FlySystemParamsSetter::ApplyArgsFromConfigFile(const Ref<FlyController>& controller) {
  const auto apply = [](BaseParams& params, const char* file) {
    // A file that can't be read is passed on as empty text.
    if (!params.Intied) params.FromJson(ConfigDataHelper::ReadFileContent(file).value_or(""));
  };
  apply(controller->horizRollArgs, "HorizRollArgs");
  apply(controller->flipFlopArgs, "FlipFlopArgs");
  apply(controller->climboutArgs, "ClimboutArgs");
  apply(controller->flyParams, "FlyParams");
}

void FlySystemParamsSetter::ApplyDynamicArgs(const Ref<FlyController>& controller) {
  constexpr int kSteps = 1'000'000;  // a script that never ends must not keep the plane on the ground
  try {
    const auto script = Loader::LuaLoader("luaScript_FlyArgsSetter");
    if (!script) throw ArgumentError("The script \"luaScript_FlyArgsSetter\" is missing.");
    const Ref<LuaState>& lua = LuaEnvManager::Env();
    // The first run loads the script's functions, so that the second can call ResetFlyParams with
    // the controller.
    lua->Run(script->Text, "chunk", kSteps);
    lua->Run("return ResetFlyParams(...)", "chunk", kSteps, {controller});
  } catch (...) {
    // Whatever was set before the error stays; the exception ends here.
    Log::CurrentException("The plane flies with its default numbers");
  }
}
