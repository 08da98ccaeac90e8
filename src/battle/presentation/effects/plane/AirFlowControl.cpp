#include "battle/presentation/effects/plane/AirFlowControl.h"

#include "battle/flow/BattleManager.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"
#include "engine/render/effects/Emitter.h"
#include "engine/render/effects/ParticleRenderer.h"

void AirFlowControl::Awake() { ListenToSpeed(); }
void AirFlowControl::Start() {
  _emitter = Get<Emitter>();
  _renderer = Get<ParticleRenderer>();
}

void AirFlowControl::OnSpeed(SpeedStatus status) {
  if (!_emitter) return;
  const float speed = status == SpeedStatus::SpeedUp ? 90 : status == SpeedStatus::SpeedDown ? 30 : 60;
  _emitter->LocalVelocity = Lerp(_emitter->LocalVelocity, {0, 0, -speed}, Clock::Frame());
}

void AirFlowControl::Update() {
  constexpr float kLowest = 1000;
  if (_renderer) _renderer->SetEnabled(!BattleManager::IsMoviePlaying() && Owner().Position().y >= kLowest);
}
