#pragma once
#include <cstdint>
#include <string>

namespace Tarn {

/// Writes durations, which are always seconds, as players read them.
class TimeFormatter {
 public:
  /// Which words the units have: "2 h", "2 H", "2h".
  enum class TimeUnitType { t1, t2, t3 };

  /// The two greatest units in the player's language: "1 d 3 h", "5 m 1 s". Less than nothing is 0 seconds.
  static std::string FormatTime(double seconds, TimeUnitType type);
  static std::string FormatTimeForPvpBounds(double seconds, TimeUnitType type);
  /// A number with its unit, from 0 for days to 3 for seconds.
  static std::string CombineTime(int number, int unit, TimeUnitType type);

  /// "01:02:03"
  static std::string ConvertToTime(float seconds);
  /// "02:03", whatever the hours
  static std::string ConvertToTimeIgnoreHours(float seconds);
  /// "62:03"
  static std::string GameModeTimeFormate(float seconds);
  static std::string SecondToMinSecFormate(float seconds);

  /// Fractions don't count.
  static void ParseHMS(double seconds, int64_t& hour, int64_t& minute, int64_t& second);
  static int SecToMin(float seconds);
  /// Seconds since 1970 for "2019-05-01 10:00:00", as if that were universal time. 0 for any other text, which is
  /// logged.
  static double DateTimeStrToSeconds(const std::string& text);

  // The units follow the player's language by themselves: these do nothing.
  static void Reset();
  static void LocalizeUnit();
};

}  // namespace Tarn
