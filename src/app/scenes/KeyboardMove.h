#pragma once
#include "engine/object/SceneObject.h"

/// For developers: moves its object with the keys W, S, A and D, and turns it with the arrows.
class KeyboardMove : public Component {
 public:
  float Speed = 200;       // a second
  float RotateSpeed = 40;  // degrees a second

  void Update() override;
};
