#pragma once
#include <glm/vec3.hpp>

#include "battle/units/flight/manoeuvres/BaseAero.h"

/// The plane pulls up out of the picture. The camera stays level and follows when that is done.
class AeroClimbout : public BaseAero {
 public:
  void Prepare() override;
  void Update() override;

 private:
  void PullUp();
  void Follow(float seconds);
  void CameraFollowPosition();

  bool _isMasterRotateFinished = false;          // the camera is back on the plane
  bool _ending = false;                          // the player steers again
  float _rootRotatedX = 0, _cameraRotatedX = 0;  // degrees so far
  glm::vec3 _camOffsetDelta{0}, _cameraAeroInitPos{0};
};
