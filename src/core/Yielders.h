#pragma once
#include "engine/object/Routine.h"

/// The pauses of the game's tasks: `co_await Yielders::GetWaitForSeconds(0.5f)`. They are plain values, so there is
/// nothing to keep or to share.
class Yielders {
 public:
  static constexpr Pause EndOfFrame = ::EndOfFrame;
  static constexpr Pause FixedUpdate = ::FixedStep;
  /// Of game time.
  static Pause GetWaitForSeconds(float seconds) { return ::Seconds(seconds); }
  static Pause GetWaitForSecondsRealtime(float seconds) { return ::RealSeconds(seconds); }
};
