#pragma once
#include <glm/vec3.hpp>
#include <vector>

#include "engine/object/SceneObject.h"

class ParticleSystem;

/// One flare of those that a plane drops to divert missiles.
class DecoyOne : public Component {
 public:
  /// It burns for 5 seconds and then fades.
  void StartMove(int attackerHashCode, int weaponId, glm::vec3 initSpeedVec);
  void FinishMove();
  /// Of the plane that has dropped it.
  int AttackerHashCode() const;
  void SetAlpha(float tmpAlpha);

  void Update() override;

 private:
  Routine StartDestroy();

  bool move = false;
  float passTime = 0;
  float initSpeed = 0;
  glm::vec3 initSpeedDir{0};
  glm::vec3 lastPosition{0};
  std::vector<Ref<ParticleSystem>> particleSystemArr;
  float alpha = 1;
  int attackerHashCode = 0;
};
