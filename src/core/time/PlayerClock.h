#pragma once
#include "engine/text/DateTime.h"

namespace Tarn {

/// Which day and week it is for a player. Both begin at midnight where his device is. The client and the game server
/// ask nothing else, so they agree on each moment.
struct PlayerClock {
  double Now = 0;   // seconds since 1970
  double Zone = 0;  // seconds that his device is ahead of universal time

  /// What the player's device shows, now and at another time.
  DateTime Local() const;
  DateTime At(double time) const;
  /// Days are numbered without a gap.
  int DayOf(double time) const;
  /// Whether what the player did at that time counts for today. A player who travels west may get back into a day that
  /// he has had already: it doesn't begin a second time.
  bool IsToday(double time) const;
  /// 00:00 of this week's first day.
  DateTime Monday() const;
  bool IsWeekend() const;
};

}  // namespace Tarn
