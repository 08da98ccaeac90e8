#pragma once
#include <string>

/// How far the interface keeps away from the notch and the rounded corners of some phones.
class CanvasPaddingHelper {
 public:
  /// The padding in units for a place such as "Main"; 0 on all other screens.
  static void SafeArea(float& top, float& bottom, float& left, float& right, const std::string& key);
  static bool IsIPhoneX();
};
