#include "battle/units/flight/BalanceSystem.h"

#include "battle/units/flight/FlyController.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"

float BalanceSystem::Bank() const { return std::abs(DeltaAngle(_controller->planeTrans->Euler().z, 0)); }

bool BalanceSystem::NeedFindBalance(glm::vec2 input) {
  constexpr float kBetweenLooks = 1 / 6.f;  // seconds
  _sinceLook += Clock::Frame();
  if (_sinceLook < kBetweenLooks) return false;
  _sinceLook = 0;
  constexpr float kSteep = 65;  // there is no up to level by
  if (std::abs(Angle(_controller->planeTrans->Forward(), {0, 1, 0}) - 90) > kSteep) return false;

  const FlyParams& params = _controller->flyParams;
  const glm::vec2 last = std::exchange(_lastInput, input);
  if (Bank() <= params.thresholdAngleZ) return false;
  const auto comesBack = [](float before, float now) { return before > 0 ? now < before : before < 0 && now > before; };
  const bool isReleased = Angle(glm::vec3(input, 0), glm::vec3(last, 0)) > params.thresholdAcceleration &&
                          comesBack(last.x, input.x) && comesBack(last.y, input.y);
  const bool isNeutral = std::abs(input.x) < params.thresholdNeutral.x && std::abs(input.y) < params.thresholdNeutral.y;
  return isReleased || isNeutral;
}

void BalanceSystem::KeepBalance(glm::vec2 input) {
  constexpr float kLevel = 0.1f;
  const float bank = Bank();
  if (!_findBalance) {
    if (!NeedFindBalance(input)) return;
    _findBalance = true;
    _begin = Clock::Game();
    _maxSpeed = bank > 40 ? 40 : bank > 20 ? 20 : 10;
  }
  if (bank < kLevel) {
    _findBalance = false;
    return;
  }
  const float speed = _maxSpeed * static_cast<float>(std::min(Clock::Game() - _begin, 1.0));
  SceneObject& plane = *_controller->planeTrans;
  plane.SetRotation(RotateTowards(plane.Rotation(), LookRotation(plane.Forward()), speed * Clock::Frame()));
}
