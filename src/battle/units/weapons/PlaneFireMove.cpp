/*
 * Throws its owner off in a random direction at a random speed each time it is enabled, then bends
 * the path downwards frame by frame until it points straight down. Disabling puts the owner back
 * at its parent's origin, which the next start relies on.
 */
#include "battle/units/weapons/PlaneFireMove.h"

#include "engine/object/Clock.h"
#include "engine/object/Maths.h"
#include "engine/object/Random.h"

void PlaneFireMove::OnEnable() {
  // The speed is drawn anew at each start, so the field's 100 only holds until the first
  // `OnEnable`.
  speed = Random::Range(100.f, 200.f);
  Owner().SetLocalRotation(Euler(Random::InSphere() * 60.f));
}
void PlaneFireMove::Update() {
  const glm::quat down = LookRotation({0, -1, 0});
  Owner().SetRotation(RotateTowards(Owner().Rotation(), down, 10 * Clock::Frame()));
  // The step goes along the heading that the line above has just turned, so the path curves
  // instead of kinking.
  Owner().SetPosition(Owner().Position() + Owner().Forward() * (speed * Clock::Frame()));
}
void PlaneFireMove::OnDisable() {
  // `OnEnable` sets a rotation but no position; without this reset a second flight would begin
  // where the first one ended.
  Owner().SetLocalPosition({0, 0, 0});
  Owner().SetLocalRotation({1, 0, 0, 0});
}
