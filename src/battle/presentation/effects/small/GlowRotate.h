#pragma once
#include "engine/object/SceneObject.h"

/// Turns a glow in its own plane.
class GlowRotate : public Component {
 public:
  float speed = 2;  // degrees a second
  bool isClockwise = true;

  void Start() override;
  void Update() override;
};
