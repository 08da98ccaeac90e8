#include "core/data/AttributeColor.h"

#include "engine/type/FindItem.h"

static constexpr Color Bytes(int r, int g, int b) { return {r / 255.0f, g / 255.0f, b / 255.0f, 1}; }

Color Utils::GetColor(AttributeColor color) {
  static constexpr Color colors[] = {
      Bytes(255, 0, 63),  Bytes(255, 66, 160), Bytes(255, 128, 0),    Bytes(255, 211, 0),
      Bytes(102, 255, 0), Bytes(0, 135, 189),  Bytes(127, 0, 255),    {1, 1, 1, 1},
      {0, 1, 1, 1},       {1, 0, 1, 1},        {0.5f, 0.5f, 0.5f, 1}, {0, 0, 0, 0},
  };
  return FindItem(colors, color).value_or(Color{1, 1, 1, 1});
}
