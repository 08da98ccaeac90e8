#pragma once
#include <string>

/// How pages write numbers.
class UIDataUtils {
 public:
  /// At most one decimal, or two.
  static std::string FormatFloat_D1(float v);
  static std::string FormatFloat_D2(float v);
  /// 0.125 gives "12.5%".
  static std::string Float2Percentage(float v);
};
