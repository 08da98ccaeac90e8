#include "text/LocalNumbers.h"

#include "engine/text/NumberSigns.h"
#include "text/LanguageManager.h"

// Blanks at which no line ends.
constexpr std::string_view kBlank = "\u00A0", kPercent = "\u00A0%";

static const NumberSigns& SignsOf(LanguageName language) {
  static constexpr NumberSigns english, german{".", ",", kPercent}, spanish{".", ",", kPercent, 5}, italian{".", ","},
      russian{kBlank, ",", kPercent};
  switch (language) {
    case LanguageName::German:
      return german;
    case LanguageName::Spanish:
      return spanish;
    case LanguageName::Italian:
    case LanguageName::Portuguese:
      return italian;
    case LanguageName::French:
    case LanguageName::Russian:
      return russian;
    default:
      return english;
  }
}

static bool IsEastAsian() {
  return LanguageManager::GetActiveLanguageSpace().empty() || LanguageManager::CurrentLanguage == LanguageName::Korean;
}

std::string LocalNumbers::Format(std::string_view text, std::span<const Value> values) {
  return ::Format(text, values, SignsOf(LanguageManager::CurrentLanguage));
}
std::string LocalNumbers::Text(const Value& number) { return Format("{0}", {&number, 1}); }

int LocalNumbers::ReachedPercent(float share) {
  return static_cast<int>(std::floor(share * 100 + 0.001f));  // 53 of 100 is a little less than 0.53
}

std::string LocalNumbers::Date(DateTime day) {
  static constexpr const char* kMonths[] = {"Jan", "Feb", "Mar", "Apr", "May", "Jun",
                                            "Jul", "Aug", "Sep", "Oct", "Nov", "Dec"};
  switch (LanguageManager::CurrentLanguage) {
    case LanguageName::English:
      return ::Format("{0} {1}, {2}", kMonths[day.Month() - 1], day.Day(), day.Year());
    case LanguageName::German:
    case LanguageName::Russian:
      return day.ToString("dd.MM.yyyy");
    case LanguageName::French:
    case LanguageName::Spanish:
    case LanguageName::Italian:
    case LanguageName::Portuguese:
      return day.ToString("dd/MM/yyyy");
    case LanguageName::Korean:
      return day.ToString("yyyy. MM. dd.");
    default:
      return day.ToString("yyyy/MM/dd");
  }
}
std::string LocalNumbers::Dates(DateTime start, DateTime end) {
  return Date(start) + (IsEastAsian() ? " ~ " : " – ") + Date(end);
}

std::string LocalNumbers::WithUnit(const Value& number, const std::string& unit) {
  return Text(number) + std::string(LanguageManager::GetLanguageSpace().empty() ? "" : kBlank) + unit;
}
