#include "battle/presentation/effects/plane/EngineFlame.h"

#include "battle/flow/BattleManager.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"
#include "engine/render/effects/Emitter.h"
#include "engine/render/effects/ParticleRenderer.h"

void EngineFlame::Awake() {
  IEngineFlame::Awake();
  curSpeedStatus = SpeedStatus::None;
  _emitter = Owner().GetInChildren<Emitter>(true);
  _renderer = Owner().GetInChildren<ParticleRenderer>(true);
  targetEmitterLocalVelocity = normalEmitterLocalVelocity;
  if (!_emitter || !_renderer || !BattleManager::Exist()) return SetEnabled(false);
  color = _renderer->OwnMaterial()->Color("_TintColor");
  alpha = targetAlpha = color.a;
}

void EngineFlame::OnSpeed(SpeedStatus status) { ChangeSpeedStatus(status); }
void EngineFlame::SetEmitterLocalVelocity(SpeedStatus newStatus) {
  IEngineFlame::SetEmitterLocalVelocity(newStatus);
  if (_emitter) _emitter->LocalVelocity = targetEmitterLocalVelocity;
}

void EngineFlame::ChangeSpeedStatus(SpeedStatus newStatus) {
  if (newStatus == curSpeedStatus) return;
  const bool isUp = newStatus == SpeedStatus::SpeedUp, wasKnown = curSpeedStatus != SpeedStatus::None;
  // These are so large because the material itself is faint.
  constexpr float kNormalAlpha = 70, kSpeedUpAlpha = 100, kSpeedDownAlpha = 40;
  if (isUp) {
    targetAlpha = kSpeedUpAlpha;
    targetEmitterLocalVelocity = maxEmitterLocalVelocity;
  } else if (newStatus == SpeedStatus::SpeedDown) {
    targetAlpha = kSpeedDownAlpha;
    targetEmitterLocalVelocity = {0, 0, -2};
  } else if (newStatus == SpeedStatus::Normal) {
    targetAlpha = kNormalAlpha;
    targetEmitterLocalVelocity = normalEmitterLocalVelocity;
  }
  if (wasKnown && newStatus != SpeedStatus::None) curEmitterVelocityTime = isUp ? 0.02f : 0.5f;
  curEmitterChangeVelocity = glm::vec3(0);
  alphaChangeVelocity = 0;
  if (_emitter) _emitter->RandomVelocity = isUp ? glm::vec3(1, 1, 0) : glm::vec3(0);
  curSpeedStatus = newStatus;
}

void EngineFlame::Update() {
  alpha = SmoothDamp(alpha, targetAlpha, alphaChangeVelocity, 1.5f, Clock::Frame());
  static const int tint = ShaderValues::Id("_TintColor");
  _renderer->Material->Set(tint, Color{color.r, color.g, color.b, alpha});
  _emitter->LocalVelocity = SmoothDamp(_emitter->LocalVelocity, targetEmitterLocalVelocity, curEmitterChangeVelocity,
                                       curEmitterVelocityTime, Clock::Frame());
}
