#pragma once
#include <glm/vec3.hpp>

#include "engine/object/SceneObject.h"

class BulletDisplay;

/// A bullet that is only to be seen: it hits nothing.
class FakeBullet : public Component {
 public:
  Ref<::BulletDisplay> BulletDisplay;

  /// Does nothing when enough of them fly.
  static void Spawn(int weaponId, glm::vec3 initPos, glm::vec3 targetPos);
  void Init(int weaponId, glm::vec3 initPos, glm::vec3 targetPos);
  void Finish();

  void Validate() override;
  void Update() override;

 private:
  glm::vec3 _initPos{0};
  float _speed = 0;
  float _sqrDis = 0;  // of its way
};
