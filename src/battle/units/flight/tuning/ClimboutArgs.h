#pragma once
#include "battle/units/flight/tuning/BaseParams.h"

/// How a climb-out runs: the plane pulls up, and the camera follows it late. A curve tells the share of the full value
/// by the share of the time.
class ClimboutArgs : public BaseParams {
 public:
  float totalTime = 4.52f;
  float rootAngleX = 70;
  KeyCurve rootAngleX_Curve = Ramp();
  float cameraAngleX = 10;
  KeyCurve cameraAngleX_Curve = Ramp();
  // Where the camera is at the end, seen from its place at rest.
  float aeroCameraOffsetZ = -10;
  KeyCurve aeroCameraOffsetZ_Curve = Ramp();
  float aeroCameraOffsetY = -2;
  KeyCurve aeroCameraOffsetY_Curve = Ramp();
  // How fast it returns: the share a second of the way that is left.
  float aeroCameraPosFollowSpeed = 2;
  float aeroCameraRotFollowSpeed = 2;
  KeyCurve cameraAeroRatation_Curve = Ramp();  // files have it, nothing needs it

  /// For a plane that turns so many degrees a second.
  void ResetArgsByAgility(float agility);
};
