#pragma once
#include <string>

#include "config/CfgRows.h"
#include "config/ICfgData.h"
#include "core/data/Extensions.h"

/// Sets the public fields of a table's class from the members of the file that have their names. `missing` hears which
/// of them are not there; bad values are logged and leave the field as it is.
void FillFields(ICfgData& table, const CfgRows& file, void (*missing)(const std::string& field));

/// A table of single values: a field for each, and `Get` for those of the file that have none.
class SettingsCfgData : public ICfgData {
 public:
  void LoadConfig() override;

  /// The default counts when there is no such value. What is null in the file keeps the default of its first reader.
  template <class T>
  T Get(const std::string& key, T defaultValue) {
    const Value value = Convert(key, typeid(T), ToValue(defaultValue));
    const T* converted = value.Peek<T>();
    return converted ? *converted : defaultValue;
  }

 protected:
  explicit SettingsCfgData(std::string file) : _file(std::move(file)) {}

 private:
  Value Convert(const std::string& key, const std::type_info& type, const Value& defaultValue);

  const std::string _file;
  DictionaryRef _dict;
};
