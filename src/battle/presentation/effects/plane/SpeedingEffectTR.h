#pragma once
#include "battle/units/flight/PowerState.h"
#include "engine/type/Object.h"

class FlyController;
class SpeedLineManager;

namespace Tarn {
class PlayerPlaneHierarchyKeeper;
}

/// What is seen and heard when the player's plane speeds up.
class SpeedingEffectTR {
 public:
  void Init(FlyController& controller);
  void StartSpeedUpEffect();
  void StopSpeedUpEffect();
  /// Each frame; the speed is in units a second.
  void UpdateSpeed(PowerState powerState, float speed);

 private:
  FlyController* flyController = nullptr;
  Ref<Tarn::PlayerPlaneHierarchyKeeper> keeper;
  Ref<SpeedLineManager> speedLineManager;
  float lastSpeed = 0;
  double lastDisplaySonicBoomEffectTime = 0;
};
