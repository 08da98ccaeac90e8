/*
 * Checks how durations, clock texts and date texts are converted. Tables pair an input in seconds
 * with the exact text, so a new case needs only a row.
 */
#include <doctest/doctest.h>

#include "core/time/TimeFormatter.h"
#include "tests/Heard.h"

using Tarn::TimeFormatter;

TEST_CASE("durations are written with their two greatest units") {
  using enum TimeFormatter::TimeUnitType;
  const std::tuple<double, TimeFormatter::TimeUnitType, const char*> cases[] = {
      {0, t1, "0\u00A0s"},
      {-5, t1, "0\u00A0s"},
      {1.9, t1, "1\u00A01s"},
      {65, t1, "1\u00A01m 5\u00A0s"},
      {3600, t1, "1\u00A01h"},
      {3605, t1, "1\u00A01h"},
      {7320, t1, "2\u00A0h 2\u00A0m"},
      {86400, t1, "1\u00A01d"},
      {90061, t1, "1\u00A01d 1\u00A01h"},
      {172860, t1, "2\u00A0d"},
      {7320, t2, "2\u00A0H 2\u00A0MIN"},
      {3665, t3, "1h_short 1m_short"},
  };
  for (const auto& [seconds, type, text] : cases) CHECK(TimeFormatter::FormatTime(seconds, type) == text);
}

TEST_CASE("clocks are written with two digits") {
  // Fractions are cut off: 3723 = 3600 + 2 * 60 + 3. Hours may grow beyond two digits.
  CHECK(TimeFormatter::ConvertToTime(3723.9f) == "01:02:03");
  CHECK(TimeFormatter::ConvertToTime(360000) == "100:00:00");
  CHECK(TimeFormatter::ConvertToTime(-5) == "00:00:-05");
  CHECK(TimeFormatter::ConvertToTimeIgnoreHours(3661) == "01:01");
  // Minutes run on past the hour: 7325 = 122 * 60 + 5. Below zero they are rounded down, so -0.5
  // is minute -1 plus 59.5 seconds.
  const std::pair<float, const char*> battle[] = {
      {59.9f, "00:59"}, {60, "01:00"}, {3630, "60:30"}, {7325, "122:05"}, {-0.5f, "-01:59"}};
  for (const auto& [seconds, text] : battle) CHECK(TimeFormatter::GameModeTimeFormate(seconds) == text);
  CHECK(TimeFormatter::SecToMin(119) == 1);

  int64_t hour, minute, second;
  TimeFormatter::ParseHMS(7322, hour, minute, second);
  CHECK((hour == 2 && minute == 2 && second == 2));
}

TEST_CASE("date texts become seconds") {
  Heard heard;
  // The text is read as UTC, whatever the zone of the device.
  CHECK(TimeFormatter::DateTimeStrToSeconds("2019-05-01 10:00:00") == 1556704800);
  CHECK(heard.Texts.empty());
  CHECK(TimeFormatter::DateTimeStrToSeconds("soon") == 0);
  // The test stops here if the count is wrong, because the next line reads the first entry.
  REQUIRE(heard.Texts.size() == 2);
  CHECK(heard.Texts[0] == "日期转换为时间戳错误: soon");
}
