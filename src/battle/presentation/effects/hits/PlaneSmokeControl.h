#pragma once
#include <glm/vec3.hpp>

#include "engine/object/SceneObject.h"

class ParticleSystem;

/// The smoke of a plane that won't last much longer. It ends when the plane stands in the air, as it does once the
/// client that flies it has left: all of it would gather there.
class PlaneSmokeControl : public Component {
 public:
  Ref<SceneObject> Target;
  glm::vec3 Offset{0, 0, -4};  // as the target sees it

  void Awake() override;
  void LateUpdate() override;

 private:
  Ref<ParticleSystem> _smoke;
};
