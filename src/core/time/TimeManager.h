#pragma once
#include <string>

#include "core/MonoSingleton.h"
#include "core/time/PlayerClock.h"
#include "engine/text/DateTime.h"

namespace Tarn {

/// The game's clock: it follows the game server's time, never the device's. Days and weeks are counted in the game's
/// zone, that of the device as the server has heard it. Its moments are dates like any other: they show that zone's
/// time.
class TimeManager : public MonoSingleton<TimeManager> {
 public:
  static inline const DateTime UNIX_START{621'355'968'000'000'000};  // 1970
  static constexpr int SecondsPerDay = 86400;
  static constexpr int SecondsPerHour = 3600;
  /// Of UTC+8, in which texts and design data from the servers count.
  static constexpr float PRCZoneOffsetSeconds = 28800;

  // ---- now
  /// In whole seconds and milliseconds since 1970.
  double ServerTimestamp() const;
  double ServerTimestamp_MS() const;
  /// In the game's zone.
  DateTime ClientTrustyNowTime() const;
  /// In UTC+8, whatever the game's zone is.
  DateTime ServerDateTimeAtServerTimeZoom() const;
  /// "HH:mm:ss" in the device's zone.
  std::string HumanReadTime() const;
  /// The player's own clock: all that begins anew with a day or a week goes by it.
  PlayerClock Player() const;
  int SecondsToTomorrow() const;
  /// Until the day after a moment begins, which is in seconds since 1970; 0 or less when it has.
  double SecondsToDayAfter(double timestamp) const;
  /// Monday 00:00 of this week, in the game's zone.
  DateTime WeekFirstDay() const;
  /// Whether what happened at a time, in seconds since 1970, counts for the present day: see `PlayerClock`.
  bool IsToday(double timestamp) const;

  // ---- what the servers tell
  /// The game server's time, with each of its replies. Followed by the event "ResetServerTime".
  void ResetServerTime(double timeAtServer);
  /// Gives a time from servers back, in seconds since 1970, or 0 for one that no calendar has: sums with that would
  /// fail at each use.
  static double CheckTime(double timestamp);
  void UpdateTimezone(double timezone);

  /// Seconds that the game's zone is ahead of universal time.
  double Timezone = 0;
  double LastSyncServerTimestamp_MS = 0;

  // ---- dates
  /// From seconds since 1970 to the game's zone, or to the device's.
  DateTime TimestampToClientTrustyTime(double timestamp) const;
  static DateTime TimestampToLocalTime(double timestamp);
  /// In steps of 128 seconds: a float holds no more.
  static float GetUnixTimeStamp(DateTime date);

  /// Monday 00:00:00 and Sunday 23:59:59 of the date's week.
  static DateTime GetWeekFirstDay(DateTime date);
  static DateTime GetSundayDate(DateTime date);
  /// Weeks begin on Monday, and 1 January lies in week 1.
  int WeekOfYear(DateTime date) const;
  static int CalcSecondsToNextDay(DateTime date);
  static DateTime Get00am(DateTime date);
  static int CalcTotalSeconds(int days, int hours, int minutes);
  static bool IsSameDay(DateTime a, DateTime b);
  /// Seconds since 1970; the days are those of universal time.
  static bool IsSameDay(double a, double b);

 protected:
  void Construct() override;

 private:
  double SinceSync() const;

  double lastSyncClientTimestamp = 0;  // real time
};

}  // namespace Tarn
