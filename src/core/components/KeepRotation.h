#pragma once
#include "engine/object/SceneObject.h"

/// Keeps its object's rotation in the world, however its parent turns.
class KeepRotation : public Component {
 public:
  glm::vec3 Rotation{0};  // Euler angles

  void Awake() override;
  void Update() override;

 private:
  glm::quat rot{1, 0, 0, 0};
};
