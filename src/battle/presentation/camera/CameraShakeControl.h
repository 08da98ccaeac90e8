#pragma once
#include "battle/presentation/camera/ShakeType.h"
#include "engine/object/SceneObject.h"

/// Shakes its object for one of the reasons. `CameraManager` shows it in the picture.
class CameraShakeControl : public Component {
 public:
  ::ShakeType ShakeType = ShakeType::ShootByMissile;

  void OnShakeCameraBegin(::ShakeType type);
  void OnShakeCameraEnd(::ShakeType type);
  void EndShake();

  void Awake() override;

 private:
  glm::vec3 orgPosition{0};
  bool isShaking = false;
};
