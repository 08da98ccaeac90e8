#pragma once
#include <glm/vec3.hpp>
#include <string>

#include "engine/type/Object.h"

/// Where something stands, and how it is turned.
class Coord : public Object {
 public:
  glm::vec3 Position{0};
  glm::vec3 Angle{0};  // Euler angles

  std::string ToString() const;
};
