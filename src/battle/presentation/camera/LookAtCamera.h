#pragma once
#include "engine/object/SceneObject.h"

class Camera;

/// Turns its object to the scene's main camera.
class LookAtCamera : public Component {
 public:
  /// Turns any object to a camera, if there is one.
  static void Turn(SceneObject& object, const Ref<Camera>& camera, glm::vec3 up = {0, 1, 0});

  void Update() override;
};
