#pragma once
#include "battle/units/flight/tuning/BaseParams.h"

/// How a roll to the side runs. A curve tells the share of the full value by the share of the time.
class HorizRollArgs : public BaseParams {
 public:
  float totalTime = 4.77f;
  KeyCurve planeAngleZ_Curve = Ramp();  // of two turns; done before 0.9
  float aeroCameraOffsetX = -22;        // the camera lags behind, to the side and back
  KeyCurve aeroCameraOffsetX_Curve = Ramp();
  float aeroCameraOffsetZ = -26;
  KeyCurve aeroCameraOffsetZ_Curve = Ramp();
  float cameraAeroAngleY = 5;
  KeyCurve cameraAeroAngleY_Curve = Ramp();
  float horizonFullSpeed = 60;
  KeyCurve horizSpeed_Curve = Ramp();

  /// For a plane that turns so many degrees a second.
  void ResetArgsByAgility(float agility);
};
