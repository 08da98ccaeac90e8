#include "core/time/TimeManager.h"

#include "core/events/Messenger.h"
#include "engine/object/Clock.h"
#include "engine/object/DeviceClock.h"
#include "engine/text/Text.h"
#include "engine/type/Log.h"

namespace Tarn {

/// Until the first reply the device's clock has to do.
void TimeManager::Construct() {
  LastSyncServerTimestamp_MS = Clock::Universal().ToUnix() * 1000;
  lastSyncClientTimestamp = DeviceClock::Now();
  Timezone = static_cast<double>(PRCZoneOffsetSeconds);
}

// ---------------------------------------------------------------- now

double TimeManager::SinceSync() const { return DeviceClock::Now() - lastSyncClientTimestamp; }

/// Never ahead of the server, which counts whole seconds, too: a day that begins here has begun there.
double TimeManager::ServerTimestamp() const { return std::floor(LastSyncServerTimestamp_MS / 1000 + SinceSync()); }
double TimeManager::ServerTimestamp_MS() const {
  return std::nearbyint(LastSyncServerTimestamp_MS + SinceSync() * 1000);
}

DateTime TimeManager::ClientTrustyNowTime() const { return TimestampToClientTrustyTime(ServerTimestamp()); }
DateTime TimeManager::ServerDateTimeAtServerTimeZoom() const {
  return DateTime::FromUnix(ServerTimestamp() + static_cast<double>(PRCZoneOffsetSeconds));
}
std::string TimeManager::HumanReadTime() const {
  return Clock::ToLocal(DateTime::FromUnix(ServerTimestamp_MS() / 1000)).ToString("HH:mm:ss");
}
PlayerClock TimeManager::Player() const { return {ServerTimestamp(), Timezone}; }
int TimeManager::SecondsToTomorrow() const { return CalcSecondsToNextDay(ClientTrustyNowTime()); }
double TimeManager::SecondsToDayAfter(double timestamp) const {
  return timestamp + CalcSecondsToNextDay(TimestampToClientTrustyTime(timestamp)) - ServerTimestamp();
}
DateTime TimeManager::WeekFirstDay() const { return Player().Monday(); }
bool TimeManager::IsToday(double timestamp) const { return Player().IsToday(timestamp); }

// ---------------------------------------------------------------- what the servers tell

static bool IsTime(double timestamp) {
  constexpr double kFirst = -62'000'000'000, kLast = 100'000'000'000;  // the years 5 and 5138
  return timestamp > kFirst && timestamp < kLast;
}
double TimeManager::CheckTime(double timestamp) {
  if (IsTime(timestamp)) return timestamp;
  Log::Error("There is no time " + NumberText(timestamp) + ": it counts as 0.");
  return 0;
}

void TimeManager::ResetServerTime(double timeAtServer) {
  if (!IsTime(timeAtServer / 1000)) return Log::Error("The server's time can't be " + NumberText(timeAtServer) + ".");
  LastSyncServerTimestamp_MS = timeAtServer;
  lastSyncClientTimestamp = DeviceClock::Now();
  Messenger::Broadcast("ResetServerTime");
}

void TimeManager::UpdateTimezone(double timezone) {
  if (!(std::abs(timezone) <= SecondsPerDay)) {
    return Log::Error("No zone is " + NumberText(timezone) + " seconds ahead: the last one counts.");
  }
  Timezone = timezone;
}

// ---------------------------------------------------------------- dates

DateTime TimeManager::TimestampToClientTrustyTime(double timestamp) const {
  return DateTime::FromUnix(timestamp + Timezone);
}
DateTime TimeManager::TimestampToLocalTime(double timestamp) { return Clock::ToLocal(DateTime::FromUnix(timestamp)); }
float TimeManager::GetUnixTimeStamp(DateTime date) { return static_cast<float>(date.ToUnix()); }

static int DaysSinceMonday(DateTime date) { return (date.DayOfWeek() + 6) % 7; }

DateTime TimeManager::GetWeekFirstDay(DateTime date) { return date.Date().AddDays(-DaysSinceMonday(date)); }
DateTime TimeManager::GetSundayDate(DateTime date) { return GetWeekFirstDay(date).AddSeconds(7 * SecondsPerDay - 1); }
int TimeManager::WeekOfYear(DateTime date) const {
  const int before = DaysSinceMonday(DateTime(date.Year(), 1, 1));  // days of the first week in the year before
  return (date.DayOfYear() - 1 + before) / 7 + 1;
}

int TimeManager::CalcSecondsToNextDay(DateTime date) {
  return SecondsPerDay - date.Hour() * SecondsPerHour - date.Minute() * 60 - date.Second();
}
DateTime TimeManager::Get00am(DateTime date) { return date.AddSeconds(CalcSecondsToNextDay(date) - SecondsPerDay); }
int TimeManager::CalcTotalSeconds(int days, int hours, int minutes) {
  return days * SecondsPerDay + hours * SecondsPerHour + minutes * 60;
}
bool TimeManager::IsSameDay(DateTime a, DateTime b) { return a.Date() == b.Date(); }
bool TimeManager::IsSameDay(double a, double b) { return IsSameDay(DateTime::FromUnix(a), DateTime::FromUnix(b)); }

}  // namespace Tarn
