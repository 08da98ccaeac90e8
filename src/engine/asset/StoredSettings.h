#pragma once
#include <string>

/// What the client remembers between its runs: numbers and texts by name. A value of another type reads as the default.
class StoredSettings {
 public:
  static bool Has(const std::string& name);
  static int Get(const std::string& name, int otherwise);
  static float Get(const std::string& name, float otherwise);
  static std::string Get(const std::string& name, std::string otherwise);
  static void Set(const std::string& name, int value);
  static void Set(const std::string& name, float value);
  static void Set(const std::string& name, std::string value);
  static void Delete(const std::string& name);
  static void DeleteAll();
  /// Everything since the last save is lost without it. False when the file could not be written, which it has logged.
  static bool Save();
};
