#pragma once
#include <cmath>
#include <glm/gtc/quaternion.hpp>

/// Positions and rotations that were calculated: no part of them may be infinite or not a number.
class VectorUtils {
 public:
  static bool IsValid(glm::vec2 v) { return IsFinite(v); }
  static bool IsValid(glm::vec3 v) { return IsFinite(v); }
  static bool IsValid(glm::vec4 v) { return IsFinite(v); }
  static bool IsValid(glm::quat v) { return IsFinite(v); }

 private:
  template <class Vector>
  static bool IsFinite(const Vector& v) {
    for (int i = 0; i < Vector::length(); i++) {
      if (!std::isfinite(v[i])) return false;
    }
    return true;
  }
};
