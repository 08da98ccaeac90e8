#pragma once

/// The device's clock, hangs and all: for what goes on elsewhere meanwhile, like the time of a server. The game's own,
/// `Clock`, goes on after a hang where it was.
class DeviceClock {
 public:
  /// Seconds since the program began, as they were when the frame did.
  static double Now();
  /// The next frame begins after so many seconds: for runs that try another device than this one.
  static void Pass(double seconds);
};
