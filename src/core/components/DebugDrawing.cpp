#include "core/components/DebugDrawing.h"

#include "core/math/BoundsEx.h"

void GLHelper::DrawCross(glm::vec2 start1, glm::vec2 end1, glm::vec2 start2, glm::vec2 end2, Color color) {
  DrawLine(start1, end1, color);
  DrawLine(start2, end2, color);
}
void GLHelper::DrawRectCross(const Rect& area, Color color) {
  const glm::vec2 middle = (area.Min + area.Max) / 2.0f;
  DrawCross({area.Min.x, middle.y}, {area.Max.x, middle.y}, {middle.x, area.Min.y}, {middle.x, area.Max.y}, color);
}

/// One line for each row of pixels.
void GLHelper::DrawSolidCircle(glm::vec2 center, float radius, Color color) {
  for (float y = -radius; y <= radius; y++) {
    const float half = std::sqrt(radius * radius - y * y);
    DrawLine(center + glm::vec2(-half, y), center + glm::vec2(half, y), color);
  }
}

void GizmosEx::DrawViewFrustum(const Camera& seen, const Camera& camera, Color color) {
  BoundsEx::DrawCube(glm::inverse(seen.Projection() * seen.View()), camera, color);
}
