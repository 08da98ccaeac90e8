#pragma once
#include <glm/vec3.hpp>

/// A place where planes may come back.
struct RevivePointData {
  glm::vec3 Point{0};
  int Weight = 0;
};
