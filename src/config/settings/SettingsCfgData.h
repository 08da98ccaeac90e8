#pragma once
#include <string>

#include "config/CfgRows.h"
#include "config/ICfgData.h"
#include "core/events/FromScript.h"

/// Sets the public fields of a table's class from the members of the file that have their names. `missing` hears which
/// of them are not there; bad values are logged and leave the field as it is.
void FillFields(ICfgData& table, const CfgRows& file, void (*missing)(const std::string& field));

/// A table of single values: a field for each, and `Get` for those of the file that have none.
class SettingsCfgData : public ICfgData {
 public:
  void LoadConfig() override;

  /// The default counts when the file has no such value. A value that is null there keeps the default of its first
  /// reader.
  template <class T>
  T Get(const std::string& key, T defaultValue) {
    const Value* value = _dict ? _dict->Find(key) : nullptr;
    if (!value) return defaultValue;
    if (const T* same = value->Peek<T>()) return *same;
    const auto converted = value->IsNone() ? std::optional(defaultValue) : value->To<T>();
    if (!converted) {
      LogBadValue(key, *value);
      return defaultValue;
    }
    _dict->Set(key, *converted);
    return *converted;
  }
  /// For scripts.
  Value Get(FromScript key, FromScript defaultValue) const;

 protected:
  explicit SettingsCfgData(std::string file) : _file(std::move(file)) {}

 private:
  void LogBadValue(const std::string& key, const Value& value) const;

  const std::string _file;
  DictionaryRef _dict;
};
