#pragma once
#include <glm/vec3.hpp>
#include <vector>

#include "engine/object/SceneObject.h"

class ParticleSystem;

/// One flare of those that a plane drops to divert missiles.
class DecoyOne : public Component {
 public:
  void StartMove(int attackerHashCode, int weaponId, glm::vec3 initSpeedVec);
  int AttackerHashCode() const;
};
