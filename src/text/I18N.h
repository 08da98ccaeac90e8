#pragma once
#include <set>
#include <string>
#include <string_view>

#include "engine/type/Value.h"
#include "text/Language.h"

/// The texts that are loaded. The game asks `LanguageManager`.
class I18N {
 public:
  /// The key itself when there is no text for it.
  static std::string GetValue(const std::string& key);
  /// The text with the values in its placeholders: see `FormateValue`.
  static std::string GetValue(const std::string& key, const List& values);
  /// Fills the placeholders when there are values, and turns each "\n" that is written out into a line break. Throws
  /// FormatError when a value is missing.
  static std::string FormateValue(const std::string& text, const List& values);
  static bool ContainsKey(const std::string& key);
  static std::vector<std::string> AllKeys();
  static const LanguageDictionary& Texts() { return _languageDict; }
  /// The keys that somebody wanted the text of, and that have none.
  static std::set<std::string> Missing;

  /// Adds the texts of a JSON object to those that are there.
  static void LoadLanguage(std::string_view json);
  /// Puts these texts in the place of all others.
  static void LoadLanguage(const LanguageDictionary& dict);
  static void AddKV(const std::string& key, const std::string& value);

 private:
  static LanguageDictionary _languageDict;
};
