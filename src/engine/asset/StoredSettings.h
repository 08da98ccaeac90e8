#pragma once
#include <string>
#include <string_view>

/// What the client remembers between its runs: numbers and texts by name. A value of another type reads as the default.
class StoredSettings {
 public:
  static bool Has(std::string_view key);
  static int Get(std::string_view key, int otherwise);
  static float Get(std::string_view key, float otherwise);
  static std::string Get(std::string_view key, std::string otherwise);
  static void Set(std::string_view key, int value);
  static void Set(std::string_view key, float value);
  static void Set(std::string_view key, std::string value);
  static void Delete(std::string_view key);
  static void DeleteAll();
  /// Everything since the last save is lost without it. False when the file could not be written, which it has logged.
  static bool Save();
};
