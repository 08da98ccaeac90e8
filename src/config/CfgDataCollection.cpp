/*
 * Makes each design table once and keeps it by its type. `Loaded` is the one way in: the typed
 * `Get`, the `Get` by name and `ReloadAll` all end there and so share the same objects. Tables
 * read before the content is there are remembered in `_early` and read again when the first table
 * is loaded after it.
 */
#include "config/CfgDataCollection.h"

#include "config/ICfgData.h"
#include "core/Debugger.h"
#include "core/Guarded.h"
#include "core/content/ABManager.h"
#include "engine/type/Error.h"
#include "engine/type/Type.h"

using Tarn::Debugger;

[[clang::no_destroy]] std::map<const Type*, Ref<Object>> CfgDataCollection::_tables;
[[clang::no_destroy]] std::vector<Ref<ICfgData>> CfgDataCollection::_early;

const Ref<Object>& CfgDataCollection::Loaded(const Type& type, bool load) {
  // A known table is returned whatever `load` says, so the first request decides whether it is
  // read. The reference stays valid, since a `std::map` doesn't move its entries and nothing here
  // removes one.
  if (const auto known = _tables.find(&type); known != _tables.end()) return known->second;
  const Ref<Object> table = MakeObject(type);
  if (const auto data = table.As<ICfgData>(); data && load) {
    // If this throws, the table hasn't been entered in `_tables` yet, so the next request makes a
    // new one and tries again.
    data->LoadConfig();
    // Buttons that are pressed before there is content ask how to move. Such a table is loaded again later.
    if (!GameFramework::ABManager::Loaded) {
      _early.push_back(data);
    } else {
      // The list is emptied before the loop, so a table that asks for another one while it loads
      // doesn't start this round a second time.
      for (const auto& early : std::exchange(_early, {})) {
        Guarded("A table that was asked for early", [&] { early->LoadConfig(); });
      }
    }
  }
  return _tables[&type] = table;
}

Ref<Object> CfgDataCollection::Get(const std::string& name) {
  const Type& type = NeedType(name);
  // Refusing other types here keeps a script from having an arbitrary object made and stored among
  // the tables.
  if (!type.Make || !type.Is(TypeOf<ICfgData>())) throw ArgumentError("\"" + name + "\" is no table.");
  return Loaded(type, true);
}

void CfgDataCollection::ReloadAll() {
  for (const Type* type : AllTypes()) {
    if (!type->Make || !type->Is(TypeOf<ICfgData>())) continue;
    // The `try` stands inside the loop so that one broken table doesn't keep the rest from
    // loading.
    try {
      Loaded(*type, true);
    } catch (const std::exception& error) {
      Debugger::Log("Get" + std::string(type->ShortName()) + "   Boolean 错误调用 !!!");
      // Only our own `Error` carries a trace; other exceptions are logged with their message
      // alone.
      const auto* own = dynamic_cast<const Error*>(&error);
      Debugger::LogError(std::string(error.what()) + "\n" + (own ? own->Trace() : ""));
    }
  }
}
