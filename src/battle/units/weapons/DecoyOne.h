#pragma once
#include <glm/vec3.hpp>
#include <vector>

#include "engine/object/SceneObject.h"

class ParticleSystem;

/// One flare of those that a plane drops to divert missiles.
class DecoyOne : public Component {
 public:
  /// It burns for 5 seconds, then fades, and is gone after 8.
  void StartMove(int attackerHashCode, int weaponId, glm::vec3 initSpeedVec);
  /// Of the plane that has dropped it.
  int AttackerHashCode() const;
  void SetAlpha(float tmpAlpha);

  void Update() override;

 private:
  void Fade();

  bool move = false;
  float passTime = 0;
  float initSpeed = 0;
  glm::vec3 initSpeedDir{0};
  glm::vec3 lastPosition{0};
  std::vector<Ref<ParticleSystem>> particleSystemArr;
  float alpha = 1;
  int attackerHashCode = 0;
};
