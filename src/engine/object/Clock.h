#pragma once
#include "engine/text/DateTime.h"

/// The clocks of the game. Game time and frame time stay the same all through a frame; real time is read live.
class Clock {
 public:
  /// Seconds since the program began, times the scale. In double: a paused frame adds 1.6e-7 s.
  static double Game();
  /// Seconds of game time that this frame adds: 0.1 at most before scaling. In a fixed step, the step's length.
  static float Frame();
  static float UnscaledFrame();
  /// Frame time without its jitter: the mean of the last frames. What held up single ones is made up for little by little,
  /// so that it adds up to the whole time.
  static float SmoothFrame();
  /// Seconds since the program began, never scaled.
  static double Real();
  /// For work that is spread over frames: the device's seconds since this one began. None pass while a test or a
  /// headless run decides how long frames are, so that each run takes the same frames.
  static double Spent();
  /// Frames since the program began.
  static int FrameCount();

  /// The device's calendar: universal time, and the time in its own zone.
  static DateTime Universal();
  static DateTime Local() { return ToLocal(Universal()); }
  static DateTime ToLocal(DateTime universal);
  /// By how many seconds fast runs are ahead of the device's calendar. One may begin where others already are.
  static double Lead();
  static void SetLead(double seconds);
  /// A test's own calendar, which moves on with real time. The zone is so many hours ahead.
  static void SetCalendar(DateTime universal, double zone = 0);

  /// 1 is normal, 0.00001 is paused: steps go on with a tiny frame time. It counts from the next frame on.
  static float Scale;
  static constexpr float FixedStep = 0.02f;

  /// The frame moves the clocks: by the real time that has passed, or by `seconds` when a test or a headless run
  /// decides. Then real time, too, stands still until the next frame.
  static void BeginFrame();
  static void BeginFrame(double seconds);
  /// How many fixed steps are due, five at most.
  static int DueFixedSteps();
  static void BeginFixedStep();
  static void EndFixedSteps();
};
