#include "core/components/DebugDrawing.h"

#include <glm/gtc/matrix_transform.hpp>

void GLHelper::DrawLine(glm::vec2 start, glm::vec2 end, Color color) { ::DrawLine(start, end, color); }
void GLHelper::DrawRect(const Rect& area, Color color) { DrawQuad(area, color); }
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
  radius = std::min(radius, 10'000.0f);  // no screen is larger
  for (float y = -radius; y <= radius; y++) {
    const float half = std::sqrt(radius * radius - y * y);
    DrawLine(center + glm::vec2(-half, y), center + glm::vec2(half, y), color);
  }
}

void GizmosEx::DrawViewFrustum(const Camera& seen, const Camera& camera, Color color) {
  DrawViewFrustumEx(seen, camera, 0, 0, 0, 0, color);
}
void GizmosEx::DrawViewFrustumEx(const Camera& seen, const Camera& camera, float left, float right, float down,
                                 float up, Color color) {
  const glm::vec3 min(left - 1, down - 1, -1), max(right + 1, up + 1, 1);
  const glm::mat4 toEdges = glm::scale(glm::translate(glm::mat4(1), (min + max) / 2.0f), (max - min) / 2.0f);
  BoundsEx::DrawCube(glm::inverse(seen.Projection() * seen.View()) * toEdges, camera, color);
}
