#include "hangar/NewPlaneParticleController.h"

#include "battle/presentation/audio/UnitsAudioHelper.h"
#include "engine/render/effects/ParticleSystem.h"
#include "ui/pages/PageMgr.h"

void NewPlaneParticleController::Play() {
  if (!PageMgr::IsPageActice("MainPage")) return;
  if (particles.empty()) particles = Owner().GetAllInChildren<ParticleSystem>(true);
  if (!std::exchange(Ready, false) || particles.empty()) return;
  Stop();
  for (const auto& system : particles) system->Play(false);
  UnitsAudioHelper::PlayeUIClip("GotNewPlane");
}

bool NewPlaneParticleController::IsPlaying() const { return std::ranges::any_of(particles, &ParticleSystem::Playing); }
void NewPlaneParticleController::Stop() {
  for (const auto& system : particles) system->Stop(false);
}
