#pragma once
#include <glm/vec3.hpp>

#include "engine/object/SceneObject.h"

/// The smoke of a plane that won't last much longer.
class PlaneSmokeControl : public Component {
 public:
  Ref<SceneObject> Target;
  glm::vec3 Offset{0, 0, -4};  // as the target sees it

  void Update() override;
};
