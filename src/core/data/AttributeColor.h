#pragma once
#include "engine/type/Value.h"

/// The colours in which attributes are shown.
enum class AttributeColor { Red, Pink, Orange, Yellow, Green, Blue, Violet, White, Cyan, Magenta, Gray, None };

/// None is transparent, an unknown one white.
Color GetColor(AttributeColor color);
