#include "battle/presentation/effects/small/ParticleControl.h"

#include "engine/render/effects/ParticleSystem.h"

void ParticleControl::Start() {
  const auto system = Get<ParticleSystem>();
  if (!system) return;
  system->Clear(false);
  system->Play(false);
}
