#include "engine/ui/graphics/TouchShape.h"

bool TouchShape::Contains(glm::vec2 world) const {
  const glm::vec2 point = Owner().PointToLocal({world, 0});
  // A line to the right leaves the area as often as it enters, unless it begins inside.
  bool isInside = false;
  for (size_t i = 0; i < Corners.size(); i++) {
    const glm::vec2 a = Corners[i], b = Corners[(i + 1) % Corners.size()];
    if ((a.y > point.y) == (b.y > point.y)) continue;
    if (point.x < a.x + (b.x - a.x) * (point.y - a.y) / (b.y - a.y)) isInside = !isInside;
  }
  return isInside;
}
