/*
 * Fits a roll to the side to the plane's agility: its time, the camera's sideways offset and its
 * angle.
 */
#include "battle/units/flight/tuning/HorizRollArgs.h"

void HorizRollArgs::ResetArgsByAgility(float agility) {
  // At 56 this is 1, which gives 3.6 seconds, -13.5 and 3.8.
  const float more = (agility - 36) / 20;
  totalTime = 4.2f - more * 0.6f;
  aeroCameraOffsetX = more * 4.5f - 18;
  cameraAeroAngleY = 5.1f - more * 1.3f;
}
