#include "battle/presentation/effects/hits/ExplosionParticleSystem.h"

#include "engine/render/effects/ParticleSystem.h"

void ExplosionParticleSystem::Validate() {
  if (particleSystems.empty()) InitParticleSystem();
}
void ExplosionParticleSystem::InitParticleSystem() { particleSystems = Owner().GetAllInChildren<ParticleSystem>(true); }

void ExplosionParticleSystem::Awake() {
  for (const auto& system : particleSystems) {
    system->Stop(false);
    system->Clear(false);
  }
}
void ExplosionParticleSystem::MakeEffect() {
  for (const auto& system : particleSystems) {
    system->Clear(false);
    system->Play(false);
  }
}
