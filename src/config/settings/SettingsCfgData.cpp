/*
 * Copies values from a configuration file into a table's public fields by name, through the type's
 * field list, and keeps the file's root dictionary for values read by key. Script reads go to that
 * dictionary and get their default while there is none.
 */
#include "config/settings/SettingsCfgData.h"

#include "engine/type/Type.h"

void FillFields(ICfgData& table, const CfgRows& file, void (*missing)(const std::string& field)) {
  for (const Field& field : TypeOf(table).Fields) {
    if (!field.Public) continue;
    const std::string name(field.Name);
    try {
      file.ReadRow(name, [&] {
        // The cast to `void*` yields the address of the whole derived object, not that of its
        // ICfgData part.
        const Value* value = file.Root.Entries().Find(name);
        value ? field.Set(dynamic_cast<void*>(&table), *value) : missing(name);
      });
    } catch (const std::exception& error) {
      Log::Error("解析数据异常");
      Log::Exception(error);
    }
  }
}

void SettingsCfgData::LoadConfig() {
  const CfgRows file(_file);
  if (!file) {
    Log::Write(LogType::Error, "数据配置错误!", _file);
    return;
  }
  _dict = file.Root.As<DictionaryRef>();
  FillFields(*this, file, [](const std::string& field) { CfgRows::LogMistake(field + " 字段未配置!"); });
}

Value SettingsCfgData::Get(FromScript key, FromScript defaultValue) const {
  const Value* value = _dict ? _dict->Find(key.Passed.Text()) : nullptr;
  // A null in the file counts as absent.
  return value && !value->IsNone() ? *value : defaultValue.Passed;
}

void SettingsCfgData::LogBadValue(const std::string& key, const Value& value) const {
  Log::Write(LogType::Exception, Format("{0}, row {1}: \"{2}\" is of another type.", _file, key, value.Text()));
}
