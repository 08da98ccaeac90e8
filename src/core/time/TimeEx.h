#pragma once

namespace Tarn {

/// Pauses the game. Time then runs on, but so slowly that nothing moves: code may still divide by a frame's length.
class TimeEx {
 public:
  static constexpr float PAUSE_SCALE = 0.00001f;
  static constexpr float RESUME_SCALE = 1;

  // Both tell "ManualPauseGame", with true or false, when this changes something.
  static void PauseTime();
  static void ResumeTime();
  static bool IsPaused();
};

}  // namespace Tarn
