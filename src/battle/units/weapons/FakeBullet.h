#pragma once
#include <glm/vec3.hpp>

#include "engine/object/SceneObject.h"

/// A bullet that is only to be seen: it hits nothing.
class FakeBullet : public Component {
 public:
  static void Spawn(int weaponId, glm::vec3 initPos, glm::vec3 targetPos);
};
