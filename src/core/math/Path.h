#pragma once
#include <vector>

#include "engine/object/SceneObject.h"

namespace Curve {

/// A line through points.
class Path {
 public:
  Path(std::vector<glm::vec3> points = {});
  /// Through where the objects stand in the world.
  Path(const std::vector<Ref<SceneObject>>& objects);

  std::vector<glm::vec3> path;

  int Length() const;
  /// Throws out_of_range where there is no point.
  glm::vec3 operator[](int index) const;
  operator const std::vector<glm::vec3>&() const;
};

}  // namespace Curve
