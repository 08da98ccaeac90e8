#pragma once
#include <glm/vec3.hpp>

#include "engine/object/SceneObject.h"

/// One flare of those that a plane drops to divert missiles.
class DecoyOne : public Component {
 public:
  void StartMove(int attackerHashCode, int weaponId, glm::vec3 initSpeedVec);
};
