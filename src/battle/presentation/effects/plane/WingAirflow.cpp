#include "battle/presentation/effects/plane/WingAirflow.h"

#include "battle/units/flight/manoeuvres/AerobaticType.h"
#include "core/events/Messenger.h"
#include "engine/render/effects/ParticleSystem.h"

void WingAirflow::OnEnable() {
  for (const auto& system : particleSystemArr) system->Clear();
  StopAll();
  Messenger::AddListener("StartAerobatic", WhileEnabled(&WingAirflow::OnStartAerobatic));
}

void WingAirflow::OnStartAerobatic(AerobaticType type) {
  if (type == AerobaticType::FlipFlop) Run(Blow(3));
  if (type == AerobaticType::Climbout) Run(Blow(1.5f));
}
Routine WingAirflow::Blow(float seconds) {
  for (const auto& system : particleSystemArr) system->Play();
  co_await Seconds(seconds);
  StopAll();
}
void WingAirflow::StopAll() {
  for (const auto& system : particleSystemArr) system->Stop();
}
