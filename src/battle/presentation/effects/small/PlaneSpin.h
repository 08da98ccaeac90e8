#pragma once
#include "engine/object/SceneObject.h"

/// Turns a model on show until the player touches it, and again a while after he lets go. A double tap hides the
/// interface, or brings it back.
class PlaneSpin : public Component {
 public:
  glm::vec3 rotationsPerSecond{0, 0.1f, 0};
  float delayTime = 2;  // in seconds
  bool canSpin = true;

  void ApplyDelta(float delta);
  void OnPress(bool isPressed);
  void OnDoubleClick();
  void Spin();
  void SetPlaneSpin();

  void Update() override;
};
