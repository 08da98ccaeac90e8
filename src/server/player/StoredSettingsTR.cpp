#include "server/player/StoredSettingsTR.h"

#include "engine/asset/StoredSettings.h"

bool StoredSettingsTR::GetBool(const std::string& key, bool defaultValue) {
  return StoredSettings::Get(key, static_cast<int>(defaultValue)) == 1;
}
int StoredSettingsTR::GetInt(const std::string& key, int defaultValue) {
  return StoredSettings::Get(key, defaultValue);
}
float StoredSettingsTR::GetFloat(const std::string& key, float defaultValue) {
  return StoredSettings::Get(key, defaultValue);
}
std::string StoredSettingsTR::GetString(const std::string& key, const std::string& defaultValue) {
  return StoredSettings::Get(key, defaultValue);
}

void StoredSettingsTR::SetBool(const std::string& key, bool value) { StoredSettings::Set(key, value ? 1 : 0); }
void StoredSettingsTR::SetInt(const std::string& key, int value) { StoredSettings::Set(key, value); }
void StoredSettingsTR::SetFloat(const std::string& key, float value) { StoredSettings::Set(key, value); }
void StoredSettingsTR::SetString(const std::string& key, const std::string& value) { StoredSettings::Set(key, value); }

bool StoredSettingsTR::HasKey(const std::string& key) { return StoredSettings::Has(key); }
void StoredSettingsTR::DeleteKey(const std::string& key) { StoredSettings::Delete(key); }
void StoredSettingsTR::DeleteAll() { StoredSettings::DeleteAll(); }
void StoredSettingsTR::Save() { StoredSettings::Save(); }
