#include "battle/presentation/effects/small/ParticleUnit.h"

#include <algorithm>

#include "battle/presentation/audio/UnitsAudioHelper.h"
#include "battle/presentation/effects/small/ParticleControllerUtil.h"
#include "engine/render/effects/ParticleSystem.h"

void ParticleUnit::Awake() {
  particles = Owner().GetAllInChildren<ParticleSystem>(true);
  ParticleControllerUtil::Inst()->Init(this);
}
void ParticleUnit::OnEnable() { Stop(); }
void ParticleUnit::OnDestroy() { ParticleControllerUtil::Inst()->Delete(this); }

bool ParticleUnit::IsPlaying() const {
  return std::ranges::any_of(particles, [](const auto& system) { return system->Playing(); });
}
bool ParticleUnit::Play() {
  if (IsPlaying()) Stop();
  for (const auto& system : particles) system->Play(false);
  if (unitName == "GoldHelmetParticle") UnitsAudioHelper::PlayeUIClip("PerchanceGoldHelmet");
  if (unitName == "NewCoat") UnitsAudioHelper::PlayeUIClip("GotNewCoat");
  return !particles.empty();
}
bool ParticleUnit::Stop() {
  for (const auto& system : particles) system->Stop(false);
  return !particles.empty();
}
