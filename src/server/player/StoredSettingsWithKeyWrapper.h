#pragma once
#include <string>

#include "engine/type/Func.h"
#include "server/player/StoredSettingsTR.h"

/// From the name that code uses to the one that is stored.
using KeyWrapper = Func<std::string(std::string)>;

/// A part of the stored settings that has names of its own, as each player has.
class StoredSettingsWithKeyWrapper : public Object {
 public:
  /// Without a function the names stay as they are.
  explicit StoredSettingsWithKeyWrapper(KeyWrapper keyWrapper = {}) : _keyWrapper(std::move(keyWrapper)) {}
  std::string MakeKey(const std::string& key) const { return _keyWrapper ? _keyWrapper(key) : key; }

  bool GetBool(const std::string& key, bool defaultValue = false) const {
    return StoredSettingsTR::GetBool(MakeKey(key), defaultValue);
  }
  int GetInt(const std::string& key, int defaultValue = 0) const {
    return StoredSettingsTR::GetInt(MakeKey(key), defaultValue);
  }
  float GetFloat(const std::string& key, float defaultValue = 0) const {
    return StoredSettingsTR::GetFloat(MakeKey(key), defaultValue);
  }
  std::string GetString(const std::string& key, const std::string& defaultValue = "") const {
    return StoredSettingsTR::GetString(MakeKey(key), defaultValue);
  }
  void SetBool(const std::string& key, bool value) { StoredSettingsTR::SetBool(MakeKey(key), value); }
  void SetInt(const std::string& key, int value) { StoredSettingsTR::SetInt(MakeKey(key), value); }
  void SetFloat(const std::string& key, float value) { StoredSettingsTR::SetFloat(MakeKey(key), value); }
  void SetString(const std::string& key, const std::string& value) { StoredSettingsTR::SetString(MakeKey(key), value); }
  bool HasKey(const std::string& key) const { return StoredSettingsTR::HasKey(MakeKey(key)); }
  void DeleteKey(const std::string& key) { StoredSettingsTR::DeleteKey(MakeKey(key)); }

  // These mean all settings of the device.
  void DeleteAll() { StoredSettingsTR::DeleteAll(); }
  void Save() { StoredSettingsTR::Save(); }

 private:
  const KeyWrapper _keyWrapper;
};
