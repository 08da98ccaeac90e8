#include "config/CfgDataCollection.h"

#include "app/content/ABManager.h"
#include "app/log/Debugger.h"
#include "config/ICfgData.h"
#include "engine/type/Type.h"
#include "server/calls/Guarded.h"

using Tarn::Debugger;

[[clang::no_destroy]] std::vector<Ref<ICfgData>> CfgDataCollection::_early;

void CfgDataCollection::Load(const Ref<Object>& table) {
  const auto data = table.As<ICfgData>();
  if (!data) return;
  data->LoadConfig();

  // Buttons are pressed before the first content is there, and ask how to move.
  if (!GameFramework::ABManager::Loaded) return _early.push_back(data);
  for (const auto& early : std::exchange(_early, {})) {
    Guarded("A table that was asked for early", [&] { early->LoadConfig(); });
  }
}

void CfgDataCollection::ReloadAll() {
  for (const Method& getter : TypeOf<CfgDataCollection>().Methods) {
    if (!getter.Public || getter.Parameters != "bool") continue;
    try {
      Value load = true;
      getter.Call(getter.Entry, nullptr, {&load, 1});
    } catch (const std::exception& error) {
      Debugger::Log(std::string(getter.Name) + "   Boolean 错误调用 !!!");
      const auto* own = dynamic_cast<const Error*>(&error);
      Debugger::LogError(std::string(error.what()) + "\n" + (own ? own->Trace() : ""));
    }
  }
}
