#include "engine/render/Sphere.h"

#include "engine/object/SceneObject.h"

Sphere Sphere::ToWorld(const SceneObject& object) const {
  const glm::vec3 scale = glm::abs(object.Scale());
  return {object.PointToWorld(Middle), Radius * std::max({scale.x, scale.y, scale.z})};
}
