#pragma once
#include <string>

/// How far the interface keeps away from the notch and the rounded corners of some phones.
class CanvasPaddingHelper {
 public:
  /// The padding in units for a place such as "Main"; 0 on all other screens.
  static void SafeArea(int& top, int& bottom, int& left, int& right, const std::string& key);
  static bool IsIPhoneX();
};
