#pragma once
#include <cmath>

/// Positions and rotations that were calculated: no part of them may be infinite or not a number.
class VectorUtils {
 public:
  template <class Vector>
  static bool IsValid(const Vector& v) {
    for (int i = 0; i < Vector::length(); i++) {
      if (!std::isfinite(v[i])) return false;
    }
    return true;
  }
};
