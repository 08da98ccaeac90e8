/*
 * Starts or stops the system when `Emitting` and its state differ, ahead of the base class's
 * update, and varies the velocity of new particles.
 */
#include "engine/render/effects/Emitter.h"

#include "engine/object/Random.h"

void Emitter::LateUpdate() {
  if (Emitting != Playing()) Emitting ? Play(false) : Stop(false);
  ParticleSystem::LateUpdate();
}

glm::vec3 Emitter::ExtraVelocity() const {
  const auto within = [](float most) { return Random::Range(-most, most); };
  return LocalVelocity + glm::vec3(within(RandomVelocity.x), within(RandomVelocity.y), within(RandomVelocity.z));
}
