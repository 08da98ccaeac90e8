/*
 * Checks the time manager, its calendar helpers and the pause switch against a clock that the
 * fixture sets by hand. Until the server tells its time, the manager follows the device;
 * afterwards it counts on from the server's value as frames pass. Pausing works through the global
 * Clock::Scale, and listeners are registered globally too, so the tests restore the one and clear
 * the other.
 */
#include "engine/object/Clock.h"

#include <doctest/doctest.h>

#include "core/events/Messenger.h"
#include "core/time/TimeEx.h"
#include "core/time/TimeManager.h"
#include "engine/object/Frame.h"

using Tarn::TimeEx;
using Tarn::TimeManager;

namespace {

struct Stage {
  Ref<SceneObject> object = SceneObject::Create("clock");
  Ref<TimeManager> time;

  Stage() {
    Frame::Step();
    // The device stands at noon UTC in a zone two hours ahead. This is set before the manager is
    // added, so it starts out from these values.
    Clock::SetCalendar(DateTime(2019, 2, 5, 12, 0, 0), 2);
    time = &object->Add<TimeManager>();
  }
  ~Stage() { DestroyNow(object); }
};

std::string Text(DateTime date) { return date.ToString("yyyy-MM-dd HH:mm:ss"); }

TEST_CASE_FIXTURE(Stage, "the clock follows the device, then the server") {
  // The trusted time is eight hours ahead of UTC until UpdateTimezone is called, while
  // HumanReadTime uses the device's two: 12 + 8 = 20 and 12 + 2 = 14.
  CHECK(Text(time->ClientTrustyNowTime()) == "2019-02-05 20:00:00");
  CHECK(time->HumanReadTime() == "14:00:00");
  CHECK(Text(time->WeekFirstDay()) == "2019-02-04 00:00:00");

  DateTime told;
  // Reading the week inside the listener shows that the new time is already in force when the
  // message goes out.
  const auto onReset = [&] { told = time->WeekFirstDay(); };
  Messenger::AddListener("ResetServerTime", onReset);
  // 15:00 UTC is 23:00 on Sunday in the zone of eight hours: one hour before the next day, and
  // still in the week of 24 February.
  const double sunday = DateTime(2020, 3, 1, 15, 0, 0).ToUnix();
  time->ResetServerTime(sunday * 1000);
  CHECK(Text(told) == "2020-02-24 00:00:00");
  CHECK(time->SecondsToTomorrow() == 3600);

  // The server's time goes on in real time, and in whole seconds.
  TimeEx::PauseTime();
  Frame::Step(0.5);
  CHECK(time->ServerTimestamp() == sunday);
  // The half second shows only in milliseconds. After another full second, 1.5 have passed and the
  // whole-second value has grown by 1.
  CHECK(time->ServerTimestamp_MS() == sunday * 1000 + 500);
  Frame::Step(1);
  CHECK(time->ServerTimestamp() == sunday + 1);
  TimeEx::ResumeTime();

  // With ten hours the same moment is 01:00:01 on Monday, so a new week has begun. The server's
  // own zone stays at eight hours.
  time->UpdateTimezone(10 * 3600);
  CHECK(Text(time->WeekFirstDay()) == "2020-03-02 00:00:00");
  CHECK(Text(time->ClientTrustyNowTime()) == "2020-03-02 01:00:01");
  CHECK(Text(time->ServerDateTimeAtServerTimeZoom()) == "2020-03-01 23:00:01");
  const double midnight = DateTime(2020, 3, 1, 14, 0, 0).ToUnix();  // in this zone
  // IsToday accepts three full days from midnight on: the last second of the third day still
  // counts, the next one does not.
  for (const auto& [moment, isToday] : {std::pair(-1, false), {0, true}, {3 * 86400 - 1, true}, {3 * 86400, false}}) {
    CHECK(time->IsToday(midnight + moment) == isToday);
  }
  // The listener refers to locals of this test, so it must be gone before they are.
  Messenger::ClearListener("ResetServerTime");
}

TEST_CASE_FIXTURE(Stage, "days and weeks") {
  // Weeks begin on Monday, and 1 January always lies in week 1. In 2012 that day was a Sunday, so
  // week 1 had a single day and 31 December falls in week 54. At midnight a whole day of 86400
  // seconds remains, not 0; at 12:30:15 it is 86400 - 45015 = 41385.
  const struct {
    const char *date, *monday, *sunday;
    int week, toNextDay;
  } cases[] = {
      {"2019-01-01 00:00:00", "2018-12-31 00:00:00", "2019-01-06 23:59:59", 1, 86400},
      {"2019-01-06 23:59:59", "2018-12-31 00:00:00", "2019-01-06 23:59:59", 1, 1},
      {"2019-01-07 12:30:15", "2019-01-07 00:00:00", "2019-01-13 23:59:59", 2, 41385},
      {"2012-12-31 00:00:00", "2012-12-31 00:00:00", "2013-01-06 23:59:59", 54, 86400},
  };
  for (const auto& expected : cases) {
    const DateTime date = DateTime::Parse(expected.date);
    CHECK(Text(TimeManager::GetWeekFirstDay(date)) == expected.monday);
    CHECK(Text(TimeManager::GetSundayDate(date)) == expected.sunday);
    CHECK(time->WeekOfYear(date) == expected.week);
    CHECK(TimeManager::CalcSecondsToNextDay(date) == expected.toNextDay);
    // Only hours, minutes and seconds are cleared; the fraction of a second stays.
    CHECK(TimeManager::Get00am(date.AddSeconds(0.25)) == date.Date().AddSeconds(0.25));
  }

  const double midnight = DateTime(2019, 2, 5).ToUnix();
  // Only an hour lies between these moments, but UTC midnight divides them; the device's zone
  // plays no part.
  CHECK(!TimeManager::IsSameDay(midnight - 1800, midnight + 1800));
  CHECK(TimeManager::IsSameDay(midnight, midnight + 86399));
  CHECK(!TimeManager::IsSameDay(DateTime(2019, 2, 5), DateTime(2020, 2, 5)));
  // The timestamp is rounded to a float. Between 2^30 and 2^31 neighbouring floats are 128 apart,
  // so the result is a multiple of 128.
  CHECK(std::fmod(TimeManager::GetUnixTimeStamp(DateTime(2019, 2, 5, 1, 2, 3)), 128.0f) == 0);
  CHECK(Text(TimeManager::TimestampToLocalTime(midnight)) == "2019-02-05 02:00:00");
  CHECK(TimeManager::CalcTotalSeconds(1, 2, 3) == 93780);
}

TEST_CASE("a pause is told once") {
  std::string told;
  Messenger::AddListener("ManualPauseGame", [&](bool paused) { told += paused ? "paused " : "resumed "; });
  // Nothing is paused yet, so this tells nobody, and neither does the second pause.
  TimeEx::ResumeTime();
  TimeEx::PauseTime();
  TimeEx::PauseTime();
  CHECK(TimeEx::IsPaused());
  // The limit for being paused is a small scale, not exactly zero: 0.00005 is below it, 0.0001 is
  // not.
  Clock::Scale = 0.00005f;
  CHECK(TimeEx::IsPaused());
  Clock::Scale = 0.0001f;
  CHECK(!TimeEx::IsPaused());
  // IsPaused is already false here, yet resuming still sets the scale to 1 and tells the
  // listeners.
  TimeEx::ResumeTime();
  CHECK(Clock::Scale == 1);
  CHECK(told == "paused resumed ");
  Messenger::ClearListener("ManualPauseGame");
}

}  // namespace
