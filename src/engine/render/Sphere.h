#pragma once
#include <glm/vec3.hpp>

class SceneObject;

/// A sphere around something. With a radius below 0 there is nothing.
struct Sphere {
  glm::vec3 Middle{0};
  float Radius = -1;

  /// The same in the world, when this one lies in the space of an object.
  Sphere ToWorld(const SceneObject& object) const;
};
