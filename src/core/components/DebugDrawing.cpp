#include "core/components/DebugDrawing.h"

#include <glm/mat4x4.hpp>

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
  const glm::mat4 toWorld = glm::inverse(seen.Projection() * seen.View());
  const auto corner = [&](int i) {
    const glm::vec4 place = toWorld * glm::vec4(i & 1 ? 1 : -1, i & 2 ? 1 : -1, i & 4 ? 1 : -1, 1);
    return glm::vec3(place) / place.w;
  };
  for (int from = 0; from < 8; from++) {
    for (const int axis : {1, 2, 4}) {
      if (!(from & axis)) DrawWorldLine(camera, corner(from), corner(from | axis), color);
    }
  }
}
