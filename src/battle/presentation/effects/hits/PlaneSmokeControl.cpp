#include "battle/presentation/effects/hits/PlaneSmokeControl.h"

#include "engine/object/Clock.h"
#include "engine/render/effects/ParticleSystem.h"

void PlaneSmokeControl::Awake() { _smoke = Get<ParticleSystem>(); }

void PlaneSmokeControl::LateUpdate() {
  constexpr float kStill = 10;  // metres a second
  if (!Target || Clock::Frame() <= 0) return;
  const glm::vec3 place = Target->PointToWorld(Offset);
  const bool isFlying = glm::distance(place, Owner().Position()) > kStill * Clock::Frame();
  Owner().SetPosition(place);
  if (!_smoke || _smoke->Playing() == isFlying) return;
  isFlying ? _smoke->Play() : _smoke->Stop();
}
