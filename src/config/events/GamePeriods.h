#pragma once
#include "core/time/PlayerClock.h"

/// The season of ranked battles. One begins on the 1st and on the 15th of each month, at midnight in UTC+8.
struct RankedSeason {
  explicit RankedSeason(double time);

  DateTime Begin, End;  // in UTC+8
};

/// The day and the seasons with which much of the game begins anew. They differ from those of another moment when one
/// has begun since; a week begins with its day.
struct GamePeriods {
  explicit GamePeriods(const Tarn::PlayerClock& clock);
  bool operator==(const GamePeriods&) const = default;

  int Day;
  DateTime Season;  // of ranked battles
  double Pass = 0;  // when the season pass began; 0 between two seasons
  int WeekOfPass = 0;
};
