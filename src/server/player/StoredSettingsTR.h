#pragma once
#include <string>

/// The stored settings as the game uses them: with switches, which are stored as 1 and 0.
class StoredSettingsTR {
 public:
  /// On only for exactly 1.
  static bool GetBool(const std::string& key, bool defaultValue = false);
  static int GetInt(const std::string& key, int defaultValue = 0);
  static float GetFloat(const std::string& key, float defaultValue = 0);
  static std::string GetString(const std::string& key, const std::string& defaultValue = "");
  static void SetBool(const std::string& key, bool value);
  static void SetInt(const std::string& key, int value);
  static void SetFloat(const std::string& key, float value);
  static void SetString(const std::string& key, const std::string& value);
  static bool HasKey(const std::string& key);
  static void DeleteKey(const std::string& key);
  static void DeleteAll();
  static void Save();
};
