#include "core/time/TimeFormatter.h"

#include "core/data/CastHelper.h"
#include "engine/text/DateTime.h"
#include "engine/text/Text.h"
#include "engine/type/Error.h"
#include "engine/type/Log.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"

namespace Tarn {

/// For each way to write them, the keys of days, hours, minutes and seconds; behind these, of exactly one.
static constexpr const char* kUnits[][8] = {
    {"d", "h", "m", "s", "1d", "1h", "1m", "1s"},
    {"DAY", "H", "MIN", "SEC", "1DAY", "1H", "1MIN", "1SEC"},
    {"d_short", "h_short", "m_short", "s_short", "d_short", "h_short", "m_short", "s_short"},
};
constexpr int kSeconds = 3;

std::string TimeFormatter::CombineTime(int number, int unit, TimeUnitType type) {
  const auto way = static_cast<size_t>(type);
  if (way >= std::size(kUnits) || unit < 0 || unit > kSeconds) throw ArgumentError("There is no such unit of time.");
  const char* key = kUnits[way][number == 1 ? unit + 4 : unit];
  const std::string word = LanguageManager::GetValue(key);
  return type == TimeUnitType::t3 ? LocalNumbers::Text(number) + word : LocalNumbers::WithUnit(number, word);
}

std::string TimeFormatter::FormatTime(double seconds, TimeUnitType type) {
  const int whole = std::max(0, CastHelper::Double2Int(seconds));
  const int numbers[] = {whole / 86400, whole / 3600 % 24, whole / 60 % 60, whole % 60};
  int greatest = 0;
  while (greatest < kSeconds && numbers[greatest] == 0) greatest++;

  std::string text = CombineTime(numbers[greatest], greatest, type);
  const int next = greatest + 1;
  if (next <= kSeconds && numbers[next] > 0) {
    text += LanguageManager::GetLanguageSpace() + CombineTime(numbers[next], next, type);
  }
  return text;
}

std::string TimeFormatter::FormatTimeForPvpBounds(double seconds, TimeUnitType type) {
  return FormatTime(seconds, type);
}

void TimeFormatter::ParseHMS(double seconds, int64_t& hour, int64_t& minute, int64_t& second) {
  const auto whole = static_cast<int64_t>(seconds);
  second = whole % 60;
  minute = whole / 60;
  hour = minute / 60;
  if (minute >= 60) minute %= 60;
}

std::string TimeFormatter::ConvertToTime(float seconds) {
  int64_t hour, minute, second;
  ParseHMS(seconds, hour, minute, second);
  return Format("{0:D2}:{1:D2}:{2:D2}", hour, minute, second);
}

std::string TimeFormatter::ConvertToTimeIgnoreHours(float seconds) {
  int64_t hour, minute, second;
  ParseHMS(seconds, hour, minute, second);
  return Format("{0:D2}:{1:D2}", minute, second);
}

std::string TimeFormatter::GameModeTimeFormate(float seconds) {
  const float minutes = std::floor(seconds / 60);
  return Format("{0:00}:{1:00}", minutes, std::floor(seconds - minutes * 60));
}
std::string TimeFormatter::SecondToMinSecFormate(float seconds) { return GameModeTimeFormate(seconds); }

int TimeFormatter::SecToMin(float seconds) { return static_cast<int>(std::floor(seconds / 60)); }

double TimeFormatter::DateTimeStrToSeconds(const std::string& text) {
  try {
    return DateTime::Parse(text).ToUnix();
  } catch (const Error& error) {
    Log::Error("日期转换为时间戳错误: " + text);
    Log::Error(error.Trace());
    return 0;
  }
}

void TimeFormatter::Reset() {}
void TimeFormatter::LocalizeUnit() {}

}  // namespace Tarn
