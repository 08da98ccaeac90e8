#pragma once
#include "engine/type/Value.h"

/// The colours in which attributes are shown.
enum class AttributeColor { Red, Pink, Orange, Yellow, Green, Blue, Violet, White, Cyan, Magenta, Gray, None };

/// The name by which scripts of servers know where colours are; what the whole app shares is `Tarn::Utils`.
class Utils {
 public:
  /// None is transparent, an unknown one white.
  static Color GetColor(AttributeColor color);
};
