/*
 * Rolls the plane level once WingBalance finds it needed, over as many frames as it takes.
 */
#include "battle/units/flight/BalanceSystem.h"

#include "battle/units/flight/FlyController.h"
#include "engine/object/Clock.h"

void BalanceSystem::KeepBalance(glm::vec2 input) {
  constexpr float kSteep = 25, kLevel = 0.1f;
  SceneObject& plane = *_controller->planeTrans;
  const float bank = WingBalance::Bank(plane);
  if (!_findBalance) {
    const FlyParams& params = _controller->flyParams;
    const WingBalance::Limits limits{kSteep, params.thresholdAngleZ, params.thresholdAcceleration,
                                     params.thresholdNeutral};
    if (!_balance.IsNeeded(plane, input, limits)) return;
    _findBalance = true;
    _begin = Clock::Game();
    _maxSpeed = WingBalance::SpeedFor(bank);
  }
  // Once begun, levelling no longer looks at the input and goes on until the bank is below 0.1
  // degrees.
  if (bank < kLevel) {
    _findBalance = false;
    return;
  }
  // The speed builds up over one second: half of _maxSpeed after 0.5.
  const float speed = _maxSpeed * static_cast<float>(std::min(Clock::Game() - _begin, 1.0));
  WingBalance::Level(plane, speed * Clock::Frame());
}
