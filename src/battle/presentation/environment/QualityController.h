#pragma once

/// How finely battles are drawn.
class QualityController {
 public:
  /// 0 is high, 1 medium, 2 low.
  static void SetQualityLevel(int level);
};
