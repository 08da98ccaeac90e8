#include "core/time/PlayerClock.h"

#include "core/time/TimeManager.h"

namespace Tarn {

DateTime PlayerClock::Local() const { return At(Now); }
DateTime PlayerClock::At(double time) const { return DateTime::FromUnix(time + Zone); }

int PlayerClock::DayOf(double time) const {
  return static_cast<int>(std::floor((time + Zone) / TimeManager::SecondsPerDay));
}
bool PlayerClock::IsToday(double time) const {
  constexpr int kFarthest = 2;  // days between two places; a time further ahead is of a clock that was put back
  const int ahead = DayOf(time) - DayOf(Now);
  return ahead >= 0 && ahead <= kFarthest;
}

DateTime PlayerClock::Monday() const { return TimeManager::GetWeekFirstDay(Local()); }

bool PlayerClock::IsWeekend() const {
  constexpr int kSunday = 0, kSaturday = 6;
  const int day = Local().DayOfWeek();
  return day == kSunday || day == kSaturday;
}

}  // namespace Tarn
