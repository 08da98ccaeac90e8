#pragma once
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

/// Angles, in degrees, and rotations by them.
class MathUtil {
 public:
  /// Perpendicular to the vector.
  static glm::vec2 GetVerticalVec(glm::vec2 v, bool clockwise);
  /// Counter-clockwise, where y points up. The first one gives a place in the world, with z 0.
  static glm::vec3 RotateVector2(glm::vec2 v, float angle);
  static glm::vec2 RotateVector2(float x, float y, float angle);
  /// About the axis `n` of length 1.
  static glm::vec3 RotateVector3(glm::vec3 p, glm::vec3 n, float angle);

  /// Whole turns less or more: 360 stays 360.
  static float PruneAngleTo_0_360(float angle);
  /// The nearer end of the arc when the angle lies outside. The arc runs upwards, and may pass 0.
  static float ClampAngle(float angle, float from, float to);
  /// For angles within 0..360.
  static bool IsAngleBetween(float angle, float from, float to);
};
