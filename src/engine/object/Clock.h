#pragma once
#include "engine/text/DateTime.h"

/// The clocks of the game. They stand still during a frame, so that everything in it moves by the same time.
class Clock {
 public:
  /// Seconds since the program began, times the scale. In double: a paused frame adds 1.6e-7 s.
  static double Game();
  /// Seconds of game time that this frame adds: 0.1 at most before scaling. It is the mean of the last frames. What
  /// single long frames took beyond that is made up for little by little, so that a player whose device stutters isn't
  /// slower than others. In a fixed step, the step's length.
  static float Frame();
  static float UnscaledFrame();
  /// The seconds of all frames since the program began, never scaled. `DeviceClock` counts hangs, too.
  static double Real();
  /// For work that is spread over frames: the device's seconds since the current frame began, up to this call. Always 0
  /// while a test or a headless run decides how long frames are, so that each run takes the same frames.
  static double Spent();
  /// Frames since the program began.
  static int FrameCount();

  /// The device's calendar: universal time, and the time in its own zone.
  static DateTime Universal();
  static DateTime Local() { return ToLocal(Universal()); }
  static DateTime ToLocal(DateTime universal);
  /// By how many seconds a fast run is ahead of the device's calendar. A late client takes over the others' lead.
  static double Lead();
  static void SetLead(double seconds);
  /// A test's own calendar, which moves on with the device. The zone is so many hours ahead.
  static void SetCalendar(DateTime universal, double zone = 0);

  /// 1 is normal, 0.00001 is paused: steps go on with a tiny frame time. It counts from the next frame on.
  static float Scale;
  static constexpr float FixedStep = 0.02f;

  /// Begins a frame and moves the clocks: by the time that the device has taken since the last frame, or by exactly
  /// `seconds` when a test or a headless run decides.
  static void BeginFrame();
  static void BeginFrame(double seconds);
  /// How many fixed steps are due, five at most.
  static int DueFixedSteps();
  static void BeginFixedStep();
  static void EndFixedSteps();
};
