#pragma once
#include <string_view>

#include "engine/render/Rect.h"

/// How far the interface keeps away from the notch and the rounded corners of some phones.
class CanvasPaddingHelper {
 public:
  /// In units, for a place such as "Main"; nothing on all other screens.
  static Edges SafeArea(std::string_view key);
  static bool IsIPhoneX();
};
