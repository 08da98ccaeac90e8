#pragma once
#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>

#include "battle/units/flight/manoeuvres/BaseAero.h"

/// The back roll: half a loop upwards and half a roll, so that the plane comes out upright and flies back.
class AeroFlipFlop : public BaseAero {
 public:
  void Prepare() override;
  void Update() override;
  void ResetEnd(bool normalEnd) override;

 private:
  void FollowPosition();
  void Loop();
  void HandBack();
  void Settle();

  bool _cameraDivorced = false;  // the camera has left the plane
  glm::vec3 _rootLastPosition{0};
  glm::quat _initRootRotation{1, 0, 0, 0};
  glm::vec3 _initCameraAeroLocalPos{0};
  float _rigTurned = 0, _cameraTilted = 0;  // degrees so far
  bool _isBackingZ = false;                 // the camera returns
  double _backingZStartTime = 0;            // in game time
};
