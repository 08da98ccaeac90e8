/*
 * Works out the plane's speed from the throttle and moves it along the model's nose. `Move` eases
 * the speed and the turning rate towards the targets of the current state, tells the state as an
 * event, updates the speeding effect and then adds the pull of gravity. `Init` has to come first,
 * as it sets the starting values and the controller.
 */
#include "battle/units/flight/PowerSystem.h"

#include "battle/flow/BattleManager.h"
#include "battle/presentation/effects/plane/SpeedingEffectTR.h"
#include "battle/units/flight/FlyController.h"
#include "config/CfgDataCollection.h"
#include "config/settings/PlaneCommonAttrCfgData.h"
#include "core/events/Messenger.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"

void PowerSystem::Init(FlyController& controller) {
  _controller = &controller;
  currentSpeed = originSpeed = controller.flyParams.planeSpeed;
  planeRotateSpeed = controller.flyParams.planeRotateSpeed;
  _gravitySpeedParam = CfgDataCollection::Get<PlaneCommonAttrCfgData>()->GravitySpeedParam;
}

void PowerSystem::Approach(float speed, float time) {
  currentSpeed = SmoothDamp(currentSpeed, speed, _speedVelocity, time, Clock::Frame());
}
void PowerSystem::ApproachRotateSpeed(glm::vec2 speed, float time) {
  for (const int axis : {0, 1}) {
    planeRotateSpeed[axis] =
        SmoothDamp(planeRotateSpeed[axis], speed[axis], _rotateSpeedVelocity[axis], time, Clock::Frame());
  }
}

// Without throttle the event depends on how far the speed still is from `originSpeed`: at 160, a
// speed of 161 is still "InAdjustSpeed", and 160.4 is "NormalSpeed".
void PowerSystem::TellSpeed(PowerState state) const {
  constexpr float kSame = 0.5f;
  const char* const event = state == PowerState::SpeedUp                   ? "InUpSpeed"
                            : state == PowerState::SpeedDown               ? "InDownSpeed"
                            : std::abs(currentSpeed - originSpeed) > kSame ? "InAdjustSpeed"
                                                                           : "NormalSpeed";
  Messenger::Broadcast(event, MessengerMode::DontRequireListener);
}

void PowerSystem::Move(PowerState state) {
  const FlyParams& params = _controller->flyParams;
  if (state == PowerState::SpeedUp || state == PowerState::SpeedDown) {
    const bool isUp = state == PowerState::SpeedUp;
    Approach(isUp ? params.planeMaxSpeed : params.planeMinSpeed, isUp ? params.speedUpTime : params.speedDownTime);
    // In this order the maximum wins if the two limits are ever crossed, a case that `std::clamp`
    // leaves undefined.
    currentSpeed = std::min(std::max(currentSpeed, params.planeMinSpeed), params.planeMaxSpeed);
  } else {
    // `Normal` shares the time of `AdjustFromSpeedUp`.
    const bool wasSlow = state == PowerState::AdjustFromSpeedDown;
    Approach(params.planeSpeed, wasSlow ? params.adjustFromSpeedDownTime : params.adjustFromSpeedUpTime);
  }
  TellSpeed(state);
  // Braking makes the plane turn faster; in the other states the rate eases back.
  if (state == PowerState::SpeedDown) {
    ApproachRotateSpeed(params.planeRotateSpeed + params.addRotateSpeed, params.rotateSpeedUpTime);
  } else {
    ApproachRotateSpeed(params.planeRotateSpeed, params.adjustRotateSpeedTime);
  }

  SpeedingEffectTR& effect = _controller->speedingEffect;
  if (state == PowerState::SpeedUp && !_controller->isAerobatic) {
    effect.StartSpeedUpEffect();
  } else {
    effect.StopSpeedUpEffect();
  }

  const glm::vec3 ahead = _controller->modelTrans->Forward();
  // The factor is -1 straight up, 0 in level flight and 1 straight down. In a dive of 30 degrees
  // the angle is 120, so a third of the speed, times the parameter, is added. `currentSpeed`
  // itself stays free of it.
  currentGravitySpeed = (Angle(ahead, {0, 1, 0}) - 90) / 90 * currentSpeed * _gravitySpeedParam;
  const float speed = currentSpeed + currentGravitySpeed;
  effect.UpdateSpeed(state, speed);
  // During a movie the speeds and the effect are still updated, but the plane isn't moved from
  // here.
  if (BattleManager::IsMoviePlaying()) return;
  SceneObject& plane = *_controller->planeTrans;
  plane.SetPosition(plane.Position() + ahead * (speed * Clock::Frame()));
}
