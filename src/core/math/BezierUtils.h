#pragma once
#include <glm/vec3.hpp>

/// Curves between two points, drawn to one or two others. `t` runs from 0 to 1.
class BezierUtils {
 public:
  static glm::vec3 Bezier3(glm::vec3 p0, glm::vec3 p1, glm::vec3 p2, glm::vec3 p3, float t);
  /// The direction at a point.
  static glm::vec3 Bezier3Tangent(glm::vec3 p0, glm::vec3 p1, glm::vec3 p2, glm::vec3 p3, float t);

  static glm::vec3 Bezier2(glm::vec3 p0, glm::vec3 p1, glm::vec3 p2, float t);
  static glm::vec3 Bezier2Tangent(glm::vec3 p0, glm::vec3 p1, glm::vec3 p2, float t);
  static float Bezier2Speed(glm::vec3 p0, glm::vec3 p1, glm::vec3 p2, float t);
  /// From the beginning up to `t`.
  static float Bezier2Length(glm::vec3 p0, glm::vec3 p1, glm::vec3 p2, float t);
  /// Where the curve has the length `l`, or the nearer end. The search begins at `t`.
  static float Bezier2InvertLength(glm::vec3 p0, glm::vec3 p1, glm::vec3 p2, float t, float l);
};
