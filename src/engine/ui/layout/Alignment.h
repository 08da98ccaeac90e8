#pragma once
#include <cstdint>
#include <glm/vec2.hpp>

enum class Alignment : uint8_t { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight };

/// How much of the free space lies to the left, and how much above: 0, 0.5 or 1.
inline glm::vec2 ShareOf(Alignment alignment) {
  const int number = static_cast<int>(alignment);
  return {static_cast<float>(number % 3) / 2, static_cast<float>(number / 3) / 2};
}
