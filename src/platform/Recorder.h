#pragma once

/// The device's service that records what the player sees, as a video. A desktop has none: there it can't be started.
class Recorder {
 public:
  static bool Supported();
  static bool Recording();
  static void Start();
  static void Stop();
};
