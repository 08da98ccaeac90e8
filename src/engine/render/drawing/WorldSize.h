#pragma once

/// Which share of the screen's width and height the world is drawn with, before it is stretched. It is less than 1 only
/// where the processor draws and falls behind; the interface always keeps its size.
class WorldSize {
 public:
  static float Share();
  /// Once a frame: how long all its work has taken, and how long it may take.
  static void Adapt(double seconds, double most);
};
