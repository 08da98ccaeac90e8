#include "config/CfgDataCollection.h"

#include "app/log/Debugger.h"
#include "config/ICfgData.h"
#include "engine/type/Type.h"

using Tarn::Debugger;

Ref<Object> CfgDataCollection::Make(const Type* type, std::string_view function, bool load) {
  if (!type) {
    function.remove_prefix(function.rfind(' ') + 1);
    function.remove_suffix(1);
    return NotBuilt(("CfgDataCollection.Get" + std::string(function)).c_str());
  }
  const Ref<ICfgData> table = type->Make().As<ICfgData>();
  if (load) table->LoadConfig();
  return table;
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
