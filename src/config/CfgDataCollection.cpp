#include "config/CfgDataCollection.h"

#include "app/log/Debugger.h"
#include "config/ICfgData.h"
#include "engine/type/Type.h"

using Tarn::Debugger;

void CfgDataCollection::Load(const Ref<Object>& table) {
  if (const auto data = table.As<ICfgData>()) data->LoadConfig();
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
