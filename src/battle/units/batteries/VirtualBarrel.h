#pragma once
#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>

#include "engine/object/SceneObject.h"

/// The barrel of a battery: it aims, and the model follows it.
class VirtualBarrel : public Component {
 public:
  Ref<SceneObject> barrelTrans;
  Ref<SceneObject> muzzleTrans;
  float rotateSpeed = 90;  // degrees a second

  void Awake() override;
  void SyncRotation(const glm::quat& barrelRotaton, const glm::quat& muzzleRotaton);
  /// Batteries see all around.
  bool IsInView(glm::vec3 targetPos) const;
  bool AimAtTargetPos(glm::vec3 targetPos);

 private:
  Ref<SceneObject> tempTrans;  // stands where the barrel began
};
