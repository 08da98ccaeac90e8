#pragma once
#include <glm/vec3.hpp>

#include "core/math/BoundsEx.h"

// For developers: shapes over a camera's picture, while that raises `AfterDraw`.

/// In pixels from the bottom left.
struct GLHelper {
  static void DrawLine(glm::vec2 start, glm::vec2 end, Color color);
  static void DrawRect(const Rect& area, Color color);
  static void DrawCross(glm::vec2 start1, glm::vec2 end1, glm::vec2 start2, glm::vec2 end2, Color color);
  /// Through the middle of a rectangle.
  static void DrawRectCross(const Rect& area, Color color);
  static void DrawSolidCircle(glm::vec2 center, float radius, Color color);
};

struct GizmosEx {
  /// The edges of what `seen` shows, over the picture of another camera.
  static void DrawViewFrustum(const Camera& seen, const Camera& camera, Color color);
  /// The same with edges that are moved: see `BoundsEx`.
  static void DrawViewFrustumEx(const Camera& seen, const Camera& camera, float left, float right, float down, float up,
                                Color color);
};
