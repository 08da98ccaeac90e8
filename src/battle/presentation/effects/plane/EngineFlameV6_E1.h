#pragma once
#include "battle/presentation/effects/plane/EngineFlameV6.h"

/// `EngineFlameV6` with sparks, which fly faster the more the player speeds up.
class EngineFlameV6_E1 : public EngineFlameV6 {
 public:
  Ref<ParticleSystem> dots;

  void ChangeSpeedStatus(SpeedStatus newStatus) override;

 protected:
  void InitData() override;
  void UpdateEffect() override;

 private:
  float dotsStartSpeedTarget = 12, dotsStartSpeedVelocity = 0, dotsStartSpeedSmoothTime = 0.2f;
};
