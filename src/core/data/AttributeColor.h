#pragma once
#include "engine/type/Value.h"

/// The colours in which attributes are shown.
enum class AttributeColor { Red, Pink, Orange, Yellow, Green, Blue, Violet, White, Cyan, Magenta, Gray, None };

/// Scripts ask for them here.
class Utils {
 public:
  /// None is transparent, an unknown one white.
  static Color GetColor(AttributeColor color);
};
