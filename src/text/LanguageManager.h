#pragma once
#include <string>

/// The texts of the player's language.
class LanguageManager {
 public:
  /// The key itself when the language has no text for it.
  static std::string GetValue(const std::string& key);
  /// What stands between a number and its unit: nothing in Chinese.
  static std::string GetLanguageSpace();
};
