#include "battle/presentation/effects/hits/BuildingEffect.h"

#include "battle/presentation/effects/hits/ExplosionManager.h"
#include "engine/object/Clock.h"
#include "engine/object/Random.h"

constexpr float kDepth = 200;  // in which nothing is left of it

void BuildingEffect::Start() {
  if (!std::exchange(isInited, true)) initPosition = Owner().Position();
}
void BuildingEffect::Reset() {
  if (!isInited) return;
  StopAllTasks();
  Owner().SetPosition(initPosition);
}
void BuildingEffect::DoDestroyEffect() {
  Run(DestroyExplosion());
  Run(DestroyAnim());
}
void BuildingEffect::ShowSunk() {
  Start();  // it may have been added just now
  Owner().SetPosition(initPosition - glm::vec3(0, kDepth, 0));
}

Routine BuildingEffect::DestroyExplosion() {
  co_await Seconds(0.2f);
  for (int burst = 0; burst < 5; burst++) {
    ExplosionManager::GroundUnitExplosion(initPosition + glm::vec3(0, 50, 0) + Random::OnSphere() * 50.f);
    co_await Seconds(1);
  }
}
Routine BuildingEffect::DestroyAnim() {
  co_await Seconds(2);
  const float bottom = Owner().Position().y - kDepth;
  while (Owner().Position().y > bottom) {
    Owner().SetPosition(Owner().Position() - glm::vec3(0, 20 * Clock::Frame(), 0));
    co_await NextFrame;
  }
}
