#pragma once
#include "battle/units/flight/tuning/BaseParams.h"

/// How a back roll runs: half a loop, and half a roll on the way. A curve tells the share of the full value by the
/// share of the time.
class FlipFlopArgs : public BaseParams {
 public:
  float totalTime = 2.2f;
  KeyCurve rootAngleX_Curve = Ramp();  // the loop
  KeyCurve rootAngleZ_Curve = Ramp();  // the roll
  KeyCurve cameraAngleY_Curve = Ramp();
  // Where the camera is at the end, seen from its place at rest.
  float aeroCameraOffsetX = 8;
  KeyCurve aeroCameraOffsetX_Curve = Ramp();
  float aeroCameraOffsetY = 4.5f;
  KeyCurve aeroCameraOffsetY_Curve = Ramp();
  float aeroCameraOffsetZ = -31;
  KeyCurve aeroCameraOffsetZ_Curve = Ramp();
  float cameraAeroAngleX = 8;
  KeyCurve cameraAeroAngleX_Curve = Ramp();

  /// For a plane that turns so many degrees a second.
  void ResetArgsByAgility(float agility);
};
