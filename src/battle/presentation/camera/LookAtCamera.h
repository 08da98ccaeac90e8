#pragma once
#include "engine/object/SceneObject.h"

/// Turns its object to the scene's main camera.
class LookAtCamera : public Component {
 public:
  static void Turn(SceneObject& object);

  void Update() override;
};
