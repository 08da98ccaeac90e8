#pragma once
#include <glm/vec2.hpp>

/// A rectangle by its corners at the bottom left and the top right.
struct Rect {
  glm::vec2 Min{0}, Max{0};

  glm::vec2 Size() const { return Max - Min; }
  glm::vec2 Center() const { return (Min + Max) * 0.5f; }
  bool Contains(glm::vec2 point) const {
    return point.x >= Min.x && point.y >= Min.y && point.x < Max.x && point.y < Max.y;
  }
  friend bool operator==(const Rect&, const Rect&) = default;
};

/// Widths along the four sides.
struct Edges {
  float Left = 0, Bottom = 0, Right = 0, Top = 0;
  friend bool operator==(const Edges&, const Edges&) = default;
};
