/*
 * Tells when a banked plane should be levelled, and rolls it level step by step. `IsNeeded` keeps
 * a timer and the input of its last look, so each plane needs its own object.
 */
#include "battle/units/flight/WingBalance.h"

#include "engine/object/Clock.h"
#include "engine/object/Maths.h"

float WingBalance::Bank(const SceneObject& plane) { return std::abs(DeltaAngle(plane.Euler().z, 0)); }
float WingBalance::SpeedFor(float bank) { return bank > 40 ? 40 : bank > 20 ? 20 : 10; }
void WingBalance::Level(SceneObject& plane, float degrees) {
  // The target has the same nose direction but the world's up, so only the roll changes.
  plane.SetRotation(RotateTowards(plane.Rotation(), LookRotation(plane.Forward()), degrees));
}

bool WingBalance::IsNeeded(const SceneObject& plane, glm::vec2 input, const Limits& limits) {
  constexpr float kBetweenLooks = 1 / 6.f;  // seconds
  _sinceLook += Clock::Frame();
  if (_sinceLook < kBetweenLooks) return false;
  _sinceLook = 0;
  // With a `Steep` of 45, a nose 30 degrees from straight up gives 60 > 45 and is left alone.
  if (std::abs(Angle(plane.Forward(), {0, 1, 0}) - 90) > 90 - limits.Steep) return false;

  const glm::vec2 last = std::exchange(_lastInput, input);
  if (Bank(plane) <= limits.Bank) return false;
  // Moving from 0.8 to 0.5 counts, and from -0.8 to -0.5 too. An axis that was at 0 doesn't, so a
  // release needs both axes deflected before.
  const auto comesBack = [](float before, float now) { return before > 0 ? now < before : before < 0 && now > before; };
  const bool isReleased = Angle(glm::vec3(input, 0), glm::vec3(last, 0)) > limits.Change &&
                          comesBack(last.x, input.x) && comesBack(last.y, input.y);
  const bool isNeutral = std::abs(input.x) < limits.Neutral.x && std::abs(input.y) < limits.Neutral.y;
  return isReleased || isNeutral;
}
