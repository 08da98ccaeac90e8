#include "battle/presentation/effects/plane/EngineFlameV6_E1.h"

#include "engine/object/Clock.h"
#include "engine/object/Maths.h"
#include "engine/render/effects/ParticleSystem.h"

static constexpr float SparkSpeeds[] = {12, 20, 2};  // by the status

void EngineFlameV6_E1::InitData() {
  EngineFlameV6::InitData();
  dotsStartSpeedTarget = SparkSpeeds[0];
}

void EngineFlameV6_E1::ChangeSpeedStatus(SpeedStatus newStatus) {
  const bool isNew = newStatus != curSpeedStatus;
  EngineFlameV6::ChangeSpeedStatus(newStatus);
  if (isNew && newStatus != SpeedStatus::None) dotsStartSpeedTarget = SparkSpeeds[static_cast<int>(newStatus)];
  dotsStartSpeedVelocity = 0;
}

void EngineFlameV6_E1::UpdateEffect() {
  EngineFlameV6::UpdateEffect();
  if (!dots) return;
  dots->StartSpeed = SmoothDamp(dots->StartSpeed, dotsStartSpeedTarget, dotsStartSpeedVelocity,
                                dotsStartSpeedSmoothTime, Clock::Frame());
}
