#include "battle/presentation/effects/plane/EngineFlameV6.h"

#include "battle/flow/BattleManager.h"
#include "core/time/TimeEx.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"
#include "engine/object/Random.h"
#include "engine/render/effects/ParticleSystem.h"

namespace {

struct Burning {
  float Length;
  float RingLifetime;
  float Seconds;  // until the flame has this length
};
Burning BurningAt(IEngineFlame::SpeedStatus status) {
  switch (status) {
    case IEngineFlame::SpeedStatus::SpeedUp:
      return {2.2f, 0.6f, 0.2f};
    case IEngineFlame::SpeedStatus::SpeedDown:
      return {0.5f, 0.1f, 0.5f};
    default:
      return {1, 0.4f, 0.5f};
  }
}

}  // namespace

void EngineFlameV6::OnEnable() {
  majorScaleZ = targetScaleZ = 1;
  ApplyLength();
  ChangeSpeedStatus(SpeedStatus::Normal);
}
void EngineFlameV6::Start() { InitData(); }
void EngineFlameV6::InitData() { circleMoveTarget = BurningAt(SpeedStatus::Normal).RingLifetime; }

void EngineFlameV6::SetPlaneOwner(bool isCurrenPlayerPlane) { this->isCurrenPlayerPlane = isCurrenPlayerPlane; }
void EngineFlameV6::OnSpeed(SpeedStatus status) {
  if (isCurrenPlayerPlane) ChangeSpeedStatus(status);
}

void EngineFlameV6::ChangeSpeedStatus(SpeedStatus newStatus) {
  if (newStatus == curSpeedStatus) return;
  const Burning burning = BurningAt(newStatus);
  targetScaleZ = burning.Length;
  if (newStatus != SpeedStatus::None) circleMoveTarget = burning.RingLifetime;
  if (newStatus != SpeedStatus::None && curSpeedStatus != SpeedStatus::None) scaleZVelocityTime = burning.Seconds;
  scaleZVelocity = circleMoveVelocity = 0;
  curSpeedStatus = newStatus;
}

void EngineFlameV6::Update() {
  const bool isLively = isCurrenPlayerPlane || !BattleManager::Exist();
  if (isLively && !Tarn::TimeEx::IsPaused()) UpdateEffect();
}

void EngineFlameV6::UpdateEffect() {
  majorScaleZ = SmoothDamp(majorScaleZ, targetScaleZ, scaleZVelocity, scaleZVelocityTime, Clock::Frame());
  ApplyLength();
  if (circleMove) {
    circleMove->StartLifetime = SmoothDamp(circleMove->StartLifetime, circleMoveTarget, circleMoveVelocity,
                                           circleMoveSmoothTime, Clock::Frame());
  }
  meshOutRndZ = Random::Range(0.97f, 1.03f);
  meshInRndZ = Random::Range(0.95f, 1.05f);
  meshOutlineRndZ = Random::Range(0.95f, 1.05f);
}

void EngineFlameV6::ApplyLength() {
  const auto stretch = [&](const Ref<SceneObject>& mesh, float flicker) {
    if (mesh) mesh->SetLocalScale({mesh->LocalScale().x, mesh->LocalScale().y, majorScaleZ * flicker});
  };
  stretch(meshOut, meshOutRndZ);
  stretch(meshIn, meshInRndZ);
  stretch(meshOutline, meshOutlineRndZ);
}
