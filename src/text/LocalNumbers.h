#pragma once
#include "engine/text/DateTime.h"
#include "engine/text/Text.h"

/// Numbers and dates as the player reads them in his language: "1,590", "2.1" and "+50%" are "1.590", "2,1" and "+50 %"
/// in German. Whatever he reads has its numbers from here. What is no amount, like an id or a year, comes as a text.
class LocalNumbers {
 public:
  /// `Format` with such numbers: "{0}/{1}", "{0:0.#}", "{0:+0%}".
  static std::string Format(std::string_view text, std::span<const Value> values);
  template <OneValue... A>
  static std::string Format(std::string_view text, const A&... values) {
    const Value list[] = {Value(values)...};
    return Format(text, std::span<const Value>(list));
  }
  static std::string Text(const Value& number);
  /// A share of what the player is asked for, in whole percent: 39.9% is no 40%.
  static int ReachedPercent(float share);
  /// "5 min", in which no line ends; in Chinese "5分钟".
  static std::string WithUnit(const Value& number, const std::string& unit);
  /// "Dec 29, 2026" is "29.12.2026" in German.
  static std::string Date(DateTime day);
  /// "Feb 6, 2019 – Feb 13, 2019". What ends at midnight names the day that then begins.
  static std::string Dates(DateTime start, DateTime end);
};
