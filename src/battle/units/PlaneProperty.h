#pragma once
#include "battle/units/UnitProperty.h"

namespace Tarn {

/// The numbers with which a plane flies and fights.
class PlaneProperty : public UnitProperty {
 public:
  float MaxSpeed = 280;
  float NormalSpeed = 200;
  float MinSpeed = 180;
  float RotateSpeed = 40;

  float MaxEnergy = 100;
  float EnergyAddPerSec = 1;
  float MotionConsumeReduce = 0;
  float DamageReduce = 0;  // of a missile that hits it during a manoeuvre

  // ---- following a target
  float DFMFollowTime = 0;
  float DFMFollowAngle = 0;  // degrees a second
  float DFMMissileAngleAdd = 0;

  int CoatId = 0;
};

}  // namespace Tarn
