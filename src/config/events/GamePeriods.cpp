/*
 * Works out which ranked season, pass season and week a moment belongs to.
 */
#include "config/events/GamePeriods.h"

#include "config/CfgDataCollection.h"
#include "config/events/GoldenHelmetCfgData.h"
#include "core/time/TimeManager.h"

RankedSeason::RankedSeason(double time) {
  constexpr int kSecondHalf = 15, kMonths = 12;
  // Shifted first, so that year, month and day are those of UTC+8: 16:00 UTC on 14 January is
  // already the 15th there, and gives a season from 15 January to 1 February.
  const DateTime now = DateTime::FromUnix(time + static_cast<double>(Tarn::TimeManager::PRCZoneOffsetSeconds));
  const int year = now.Year(), month = now.Month();
  const DateTime first(year, month, 1), middle(year, month, kSecondHalf);
  const DateTime next = month == kMonths ? DateTime(year + 1, 1, 1) : DateTime(year, month + 1, 1);
  Begin = now < middle ? first : middle;
  End = now < middle ? middle : next;
}

GamePeriods::GamePeriods(const Tarn::PlayerClock& clock)
    : Day(clock.DayOf(clock.Now)), Season(RankedSeason(clock.Now).Begin) {
  const auto& passes = CfgDataCollection::Get<GoldenHelmetCfgData>();
  // Between two passes `Pass` keeps its 0, while `WeekOfPass` becomes `MaxWeekIndex`.
  if (const auto pass = passes->GetSeasonAtGivenTime(clock.Now)) Pass = pass->startTimestamp;
  WeekOfPass = passes->GetWeekIdxAtGivenTime(clock.Now);
}
