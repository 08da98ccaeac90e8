#pragma once
#include "engine/object/SceneObject.h"

class Camera;

/// The camera beside it draws what is near, over the picture of another one with the same lens.
class NearCameraControl : public Component {
 public:
  static constexpr int LateOrder = 10;  // after all that switches cameras

  Ref<Camera> farCamera;

  void Awake() override;
  void LateUpdate() override;

 private:
  Ref<Camera> _camera;
};
