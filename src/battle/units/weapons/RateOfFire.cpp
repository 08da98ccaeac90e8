/*
 * Decides once a frame whether a shot is due, and moves the caller's `last` on only when it is.
 */
#include "battle/units/weapons/RateOfFire.h"

#include <algorithm>

#include "engine/object/Clock.h"

bool IsShotDue(double& last, float interval) {
  const double now = Clock::Game(), due = last + static_cast<double>(interval);
  if (now < due) return false;
  // Keeping `due` instead of `now` saves the rest of the frame: with `last` 10, interval 0.1,
  // frame 0.016 and `now` 10.108, `last` becomes 10.1. After a long pause, at `now` 15, it becomes
  // 14.984, so missed shots don't pile up.
  last = std::max(due, now - static_cast<double>(Clock::Frame()));  // at some moment of this frame
  return true;
}
