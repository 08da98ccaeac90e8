#pragma once
#include <glm/vec2.hpp>

#include "battle/units/flight/PowerState.h"

class FlyController;

/// Moves the player's plane ahead. It climbs slower than it dives.
class PowerSystem {
 public:
  void Init(FlyController& controller);
  /// One frame.
  void Move(PowerState state);

  float currentSpeed = 0;  // in units a second
  /// Is added to `currentSpeed`: more in a dive, less in a climb.
  float currentGravitySpeed = 0;
  /// What the plane turns by at full deflection now: up and down, and to the sides, in degrees a second.
  glm::vec2 planeRotateSpeed{0};
  float originSpeed = 0;

 private:
  void Approach(float speed, float time);
  void ApproachRotateSpeed(glm::vec2 speed, float time);
  void TellSpeed(PowerState state) const;

  FlyController* _controller = nullptr;
  float _gravitySpeedParam = 0;
  float _speedVelocity = 0;
  glm::vec2 _rotateSpeedVelocity{0};
};
