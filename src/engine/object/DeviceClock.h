#pragma once

/// The device's clock, which also counts the time of hangs: for what goes on elsewhere meanwhile, like the time of a
/// server. The game's own `Clock` leaves hangs out.
class DeviceClock {
 public:
  /// Seconds since the program began, taken when the current frame began.
  static double Now();
  /// Lets the next frame begin after so many seconds: for runs that imitate a slower or faster device.
  static void Pass(double seconds);
};
