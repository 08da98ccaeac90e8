#pragma once
#include <glm/vec3.hpp>

/// Around something in the world. With a radius below 0 there is nothing.
struct Sphere {
  glm::vec3 Middle{0};
  float Radius = -1;
};
