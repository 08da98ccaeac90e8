#pragma once
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include "battle/units/flight/PowerState.h"

class FlyController;

/// Sways the player's camera into his turns, and lets it fall back when he speeds up. Where the camera stands behind
/// the plane is decided by the node above it.
class CameraFollowSystem {
 public:
  void Init(FlyController& controller) { _controller = &controller; }
  /// One frame; the input is how far he steers.
  void CameraFollow(glm::vec2 input, PowerState state);
  /// Tilts the camera up and down with the plane, from the next frame on. Only scripts call it.
  void SetCameraRotationX(glm::vec2 input);

  void RestVelocity() {
    _cameraZoomVelocity = {0, 0};
    _cameraRotateXVelocity = 0;
  }
  /// Goes on from where the camera is now.
  void ResetToCurrent();
  void Reset();

  double speedUpStartTime = 0;  // in game time

 private:
  void SetCameraPositionX(float input);
  void SetCameraPositionZ(PowerState state);
  void ApplyCameraData();

  FlyController* _controller = nullptr;
  glm::vec3 _cameraLocalPosition{0}, _cameraLocalAngle{0};
  glm::vec2 _cameraZoomVelocity{0};  // to the side and back
  float _cameraRotateXVelocity = 0;
};
