#pragma once
#include "battle/presentation/effects/plane/SpeedListener.h"

/// Swings a wing of the player's plane back the faster it flies.
class RotateWing : public SpeedListener {
 public:
  bool isLeft = true;
  float slowAngle = 40, normalAngle = 20, speedAngle = 0;

  /// Turns the wing one step nearer to this angle.
  void RotateTo(float targetAngle, float smoothTime);

  void Start() override;

 protected:
  void OnSpeed(SpeedStatus status) override;

 private:
  void Apply();

  float _angle = 0, _velocity = 0;
};
