#pragma once
#include <glm/vec3.hpp>

#include "engine/object/SceneObject.h"

/// Makes the flash at a muzzle flicker.
class GunFire : public Component {
 public:
  void Awake() override;
  void Update() override;

 private:
  glm::vec3 euler{0};
};
