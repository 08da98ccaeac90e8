#include "battle/presentation/effects/hits/ExplosionParticleSystem.h"

#include "core/LayerMgr.h"
#include "engine/physics/Raycast.h"
#include "engine/render/effects/ParticleRenderer.h"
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

/// The ground or the sea that an explosion rises from, unless that is far below.
static glm::vec4 GroundBelow(glm::vec3 place) {
  constexpr float kAbove = 10, kReach = 80, kStep = 8;
  constexpr int kLayers = Tarn::LayerMgr::LayerMask_Terrain | Tarn::LayerMgr::LayerMask_Water;
  std::array<glm::vec3, 3> ground;
  for (int i = 0; i < 3; i++) {
    const glm::vec3 from = place + glm::vec3(i == 1 ? kStep : 0, kAbove, i == 2 ? kStep : 0);
    const RayHit hit = Raycast(from, {0, -1, 0}, kAbove + kReach, kLayers);
    if (!hit) return ParticleRenderer::kNoGround;
    ground[i] = hit.Point;
  }
  const glm::vec3 up = glm::normalize(glm::cross(ground[2] - ground[0], ground[1] - ground[0]));
  return {up, -glm::dot(up, ground[0])};
}

void ExplosionParticleSystem::MakeEffect() {
  const glm::vec4 ground = GroundBelow(Owner().Position());
  for (const auto& system : particleSystems) {
    if (const auto renderer = system->Get<ParticleRenderer>()) renderer->Ground = ground;
    system->Clear(false);
    system->Play(false);
  }
}
