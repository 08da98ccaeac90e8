#pragma once
#include "engine/object/SceneObject.h"

/// A camera that the player may turn around his plane.
class SecondCameraUtil : public Component {
 public:
  void Init(const Ref<SceneObject>& airplane, const Ref<SceneObject>& secondCamera);
};
