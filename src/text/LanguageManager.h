#pragma once
#include <string>
#include <vector>

#include "core/MonoSingleton.h"
#include "engine/type/Value.h"
#include "text/Language.h"

/// Where a sign is added to a text.
enum class AppendPos { Front = 0, Rear = 1, Both = 2 };

/// The texts of the player's language, which everything that he reads is looked up in.
class LanguageManager : public MonoSingleton<LanguageManager> {
 public:
  /// The key itself when the language has no text for it.
  static std::string GetValue(const std::string& key);
  // With values in the text's placeholders, and line breaks where it says "\n". A text that can't take the values is
  // logged, and its key shown.
  static std::string GetValue(const std::string& key, const Value& value);
  static std::string GetValue(const std::string& key, const Value& first, const Value& second);
  static std::string GetValue(const std::string& key, const Value& first, const Value& second, const Value& third);
  static std::string GetValue(const std::string& key, const List& values);
  static bool ContainsKey(const std::string& key);

  // ---- what stands between texts
  static std::string GetLanguageColon();
  static std::string GetAddColonValue(const std::string& key, AppendPos pos);
  static std::string GetAddSpaceValue(const std::string& key, AppendPos pos);
  /// Between words that code joins: nothing in Chinese.
  static std::string GetLanguageSpace();
  /// The same, and nothing in Japanese.
  static std::string GetActiveLanguageSpace();

  // ---- while the player waits
  /// One of them at random; empty when there are none.
  static std::string GetRandomLoadingTipKey();
  static std::string GetRandomLoadingTip();
  static std::vector<std::string> LoadingTipKeys;

  // ---- the language
  static LanguageName CurrentLanguage;
  static bool IsChinese();
  static bool IsChineseSimplified();
  struct SupportedLanguage {
    LanguageName Language;
    std::string DisplayName;
  };
  /// In the order in which players see them.
  static const std::vector<SupportedLanguage> SupportedLanguages;
  /// Also remembers it for the next start. Pages that are open keep their texts.
  void SetLanguage(LanguageName language);
  /// Loads the language's texts from the installed content. They take the place of all others.
  void LoadLanguage();

  // ---- at the start, before there is a choice
  bool AutoDetect = true;  // takes the device's language
  LanguageName DefaultLanguage = LanguageName::English;
  void DetectCurrentLanguage();
  /// The few texts that are needed before the content is there.
  void LoadBuildInLanguage();

  /// The stored setting of the chosen language.
  static constexpr const char* LanguageKey = "Language";

 protected:
  void Construct() override;
};
