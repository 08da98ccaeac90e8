#pragma once

/// Which part of the interface's units this screen shows: all of the reference's width or all of its height, and more
/// along the other side.
class CanvasScalerController {
 public:
  static float ActiveWidth();
  static float ActiveHeight();
  /// Screens no wider than 16:9 show exactly the reference's width.
  static bool IsMatchWidth();
  /// Makes widgets larger on screens between 4:3 and 16:9, which then show a little less than the width: all of the
  /// height at 16:9, all of the width at 4:3.
  static void SetCannvasScaler();
  /// Gives widgets their usual size back.
  static void SetScaler();
};
