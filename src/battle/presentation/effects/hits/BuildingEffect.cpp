#include "battle/presentation/effects/hits/BuildingEffect.h"

#include "battle/presentation/effects/hits/ExplosionManager.h"
#include "engine/object/Clock.h"
#include "engine/object/Random.h"

void BuildingEffect::Start() {
  initPosition = Owner().Position();
  isInited = true;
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

Routine BuildingEffect::DestroyExplosion() {
  co_await Seconds(0.2f);
  for (int burst = 0; burst < 5; burst++) {
    ExplosionManager::GroundUnitExplosion(initPosition + glm::vec3(0, 50, 0) + Random::OnSphere() * 50.f);
    co_await Seconds(1);
  }
}
Routine BuildingEffect::DestroyAnim() {
  co_await Seconds(2);
  const float bottom = Owner().Position().y - 200;
  while (Owner().Position().y > bottom) {
    Owner().SetPosition(Owner().Position() - glm::vec3(0, 20 * Clock::Frame(), 0));
    co_await NextFrame;
  }
}
