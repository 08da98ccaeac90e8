#pragma once
#include "battle/units/flight/PowerState.h"

class FlyController;

/// What is seen and heard when the player's plane speeds up.
class SpeedingEffectTR {
 public:
  void Init(FlyController& controller);
  void StartSpeedUpEffect();
  void StopSpeedUpEffect();
  /// Each frame; the speed is in units a second.
  void UpdateSpeed(PowerState powerState, float speed);
};
