#pragma once
#include <compare>
#include <cstdint>
#include <string>
#include <string_view>

#include "engine/type/Value.h"

/// A moment on the calendar, in whatever time zone its owner means.
class DateTime {
 public:
  static constexpr int64_t TicksPerSecond = 10'000'000;

  DateTime() = default;
  explicit DateTime(int64_t ticks) : Ticks(ticks) {}
  /// Throws ArgumentError when there is no such moment.
  DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);
  /// Seconds since 1970.
  static DateTime FromUnix(double seconds);
  /// Reads year-month-day or month-day-year, with "-" or "/", and a time if there is one: "2019-02-05 10:00:00". Throws
  /// FormatError. `Value::To<DateTime>()` reads the same texts.
  static DateTime Parse(std::string_view text);

  int Year() const;
  int Month() const;
  int Day() const;
  int Hour() const;
  int Minute() const;
  int Second() const;
  int DayOfWeek() const;  // 0: Sunday
  int DayOfYear() const;
  /// 00:00 of the same day.
  DateTime Date() const;

  /// Fractions count. Throw ArgumentError when the result is beyond the calendar.
  DateTime AddSeconds(double seconds) const;
  DateTime AddHours(double hours) const { return AddSeconds(hours * 3600); }
  DateTime AddDays(double days) const { return AddSeconds(days * 86400); }
  double SecondsSince(DateTime earlier) const;
  double ToUnix() const;

  /// `pattern` is made of yyyy, MM, dd, HH, hh (12 hours), mm, ss and anything between.
  std::string ToString(std::string_view pattern) const;
  std::string ToString() const { return ToString("MM/dd/yyyy HH:mm:ss"); }

  auto operator<=>(const DateTime&) const = default;

  /// In units of 100 ns, since the beginning of the year 1.
  int64_t Ticks = 0;
};

template <>
struct ValueForm<DateTime> {
  static constexpr bool Implicit = true;
  static Value Make(DateTime v);
  static std::optional<DateTime> Read(const Value& value);
  static DateTime Strict(const Value& value) { return FromValue<DateTime>(value); }
};
