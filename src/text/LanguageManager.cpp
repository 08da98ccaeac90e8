#include "text/LanguageManager.h"

#include "core/content/ABManager.h"
#include "core/content/GameConfig.h"
#include "engine/asset/Resources.h"
#include "engine/asset/StoredSettings.h"
#include "engine/object/Random.h"
#include "engine/text/Text.h"
#include "engine/ui/text/Font.h"
#include "text/I18N.h"
#include "text/KoreanParticles.h"

LanguageName LanguageManager::CurrentLanguage = LanguageName::English;
std::vector<std::string> LanguageManager::LoadingTipKeys;
const std::vector<LanguageManager::SupportedLanguage> LanguageManager::SupportedLanguages = {
    {LanguageName::English, "English"},
    {LanguageName::German, "Deutsch"},
    {LanguageName::Spanish, "Español"},
    {LanguageName::French, "Français"},
    {LanguageName::Italian, "Italiano"},
    {LanguageName::ChineseSimplified, "简体中文"},
    {LanguageName::ChineseTraditional, "繁體中文"},
    {LanguageName::Japanese, "日本語"},
    {LanguageName::Portuguese, "Português"},
    {LanguageName::Russian, "Русский"},
    {LanguageName::Korean, "한국어"},
};

// ---------------------------------------------------------------- texts

static bool IsBlank(const std::string& text) { return Trim(text).empty(); }

std::string LanguageManager::GetValue(const std::string& key) {
  std::string text = I18N::GetValue(key);
  if (IsBlank(text)) return IsBlank(key) ? text : key;
  return text;
}

/// The key of the text for exactly one: "Fly a battle" in the place of "Fly {0} battles".
static std::string FormFor(const std::string& key, const List& values) {
  if (values.empty() || values[0].To<double>() != 1) return key;
  const std::string one = key + "_One";
  return I18N::ContainsKey(one) ? one : key;
}

std::string LanguageManager::GetValue(const std::string& key, const List& values) {
  try {
    std::string text = I18N::GetValue(FormFor(key, values), values);
    if (IsBlank(text)) return IsBlank(key) ? text : key;
    return CurrentLanguage == LanguageName::Korean ? ChooseParticles(text) : text;
  } catch (const std::exception& error) {
    Log::Exception(error, "text " + key);
    return key;
  }
}
std::string LanguageManager::GetValue(const std::string& key, const Value& value) { return GetValue(key, List{value}); }
std::string LanguageManager::GetValue(const std::string& key, const Value& first, const Value& second) {
  return GetValue(key, List{first, second});
}
std::string LanguageManager::GetValue(const std::string& key, const Value& first, const Value& second,
                                      const Value& third) {
  return GetValue(key, List{first, second, third});
}

bool LanguageManager::ContainsKey(const std::string& key) { return I18N::ContainsKey(key); }

static std::string Surround(const std::string& text, const std::string& sign, AppendPos pos) {
  return (pos == AppendPos::Rear ? "" : sign) + text + (pos == AppendPos::Front ? "" : sign);
}

std::string LanguageManager::GetLanguageColon() { return GetValue(":"); }
std::string LanguageManager::GetAddColonValue(const std::string& key, AppendPos pos) {
  return Surround(GetValue(key), GetLanguageColon(), pos);
}
std::string LanguageManager::GetAddSpaceValue(const std::string& key, AppendPos pos) {
  return Surround(GetValue(key), " ", pos);
}

std::string LanguageManager::GetLanguageSpace() { return IsChinese() ? "" : " "; }
std::string LanguageManager::GetActiveLanguageSpace() {
  return CurrentLanguage == LanguageName::Japanese ? "" : GetLanguageSpace();
}

std::string LanguageManager::GetRandomLoadingTipKey() {
  return LoadingTipKeys.empty() ? "" : LoadingTipKeys[Random::Range(0, static_cast<int>(LoadingTipKeys.size()))];
}
std::string LanguageManager::GetRandomLoadingTip() { return GetValue(GetRandomLoadingTipKey()); }

// ---------------------------------------------------------------- the language

bool LanguageManager::IsChinese() {
  return CurrentLanguage == LanguageName::Chinese || CurrentLanguage == LanguageName::ChineseTraditional ||
         IsChineseSimplified();
}
bool LanguageManager::IsChineseSimplified() { return CurrentLanguage == LanguageName::ChineseSimplified; }

/// Some Chinese characters look different in China, Taiwan, Korea and Japan. The font draws them as readers of the
/// language write them.
static Font::Region RegionOf(LanguageName language) {
  switch (language) {
    case LanguageName::Chinese:
    case LanguageName::ChineseSimplified:
      return Font::Region::China;
    case LanguageName::ChineseTraditional:
      return Font::Region::Taiwan;
    case LanguageName::Korean:
      return Font::Region::Korea;
    default:
      return Font::Region::Japan;
  }
}

void LanguageManager::SetLanguage(LanguageName language) {
  CurrentLanguage = language;
  Font::SetRegion(RegionOf(language));
  StoredSettings::Set(LanguageKey, EnumName(language));
  StoredSettings::Save();
  LoadLanguage();
}

void LanguageManager::LoadLanguage() {
  const auto texts = GameFramework::ABManager::LoadAsset<Language>("languages", EnumName(CurrentLanguage));
  if (texts) I18N::LoadLanguage(texts->Dict);
}

// ---------------------------------------------------------------- at the start

void LanguageManager::Construct() {
  DetectCurrentLanguage();
  LoadBuildInLanguage();
}

/// The language of the device; none when the game does not speak it.
static std::optional<LanguageName> FindDeviceLanguage() {
  static constexpr std::pair<std::string_view, LanguageName> languages[] = {
      {"en", LanguageName::English},
      {"de", LanguageName::German},
      {"es", LanguageName::Spanish},
      {"fr", LanguageName::French},
      {"it", LanguageName::Italian},
      {"zh_TW", LanguageName::ChineseTraditional},
      {"zh_HK", LanguageName::ChineseTraditional},
      {"zh", LanguageName::ChineseSimplified},
      {"ja", LanguageName::Japanese},
      {"pt", LanguageName::Portuguese},
      {"ru", LanguageName::Russian},
      {"ko", LanguageName::Korean},
  };
  for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
    const char* setting = std::getenv(name);  // "de_AT.UTF-8"
    if (!setting || !*setting) continue;
    const std::string_view locale(setting);
    for (const auto& [start, language] : languages) {
      if (!locale.starts_with(start)) continue;
      if (locale.size() == start.size() || !std::isalpha(locale[start.size()])) return language;
    }
    break;
  }
  return {};
}

void LanguageManager::DetectCurrentLanguage() {
  CurrentLanguage = DefaultLanguage;
  if (StoredSettings::Has(LanguageKey)) {
    const std::string name = StoredSettings::Get(LanguageKey, std::string());
    if (const auto language = ParseEnum<LanguageName>(name, EnumText::NamesOnly)) {
      CurrentLanguage = *language;
    } else {
      StoredSettings::Delete(LanguageKey);
      StoredSettings::Save();
    }
  } else if (AutoDetect) {
    // A language that this build has no texts for would show keys from the first picture on.
    const auto language = FindDeviceLanguage();
    if (language && Resources::Load<TextAsset>(EnumName(*language))) CurrentLanguage = *language;
  }
  Font::SetRegion(RegionOf(CurrentLanguage));
}

void LanguageManager::LoadBuildInLanguage() {
  const auto texts = Resources::Load<TextAsset>(EnumName(CurrentLanguage));
  if (!texts) return;
  I18N::LoadLanguage(texts->Text);

  // "LoadingTip7" is for all builds, "LoadingTip_GooglePlay_3" for those of one store.
  LoadingTipKeys.clear();
  for (const auto& [key, text] : I18N::Texts()) {
    if (!key.starts_with("LoadingTip")) continue;
    const bool isForAll = key.find('_') == key.npos;
    if (isForAll || key.find(EnumName(GameFramework::GameConfig::Platform())) != key.npos) {
      LoadingTipKeys.push_back(key);
    }
  }
}
