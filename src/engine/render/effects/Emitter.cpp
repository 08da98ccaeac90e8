#include "engine/render/effects/Emitter.h"

#include "engine/object/Random.h"

void Emitter::Update() {
  if (Emitting != Playing()) Emitting ? Play(false) : Stop(false);
  ParticleSystem::Update();
}

glm::vec3 Emitter::ExtraVelocity() const {
  const auto within = [](float most) { return Random::Range(-most, most); };
  return LocalVelocity + glm::vec3(within(RandomVelocity.x), within(RandomVelocity.y), within(RandomVelocity.z));
}
