#include "battle/presentation/effects/hits/DamageSmokeMove.h"

#include "engine/render/effects/Emitter.h"
#include "engine/render/effects/ParticleRenderer.h"

void DamageSmokeMove::Awake() {
  emit = Get<Emitter>();
  particleRender = Get<ParticleRenderer>();
}

void DamageSmokeMove::Show(bool shown) {
  isActive = shown;
  emit->Emitting = shown;
  particleRender->SetEnabled(shown);
}

void DamageSmokeMove::Init(const Ref<SceneObject>& target) {
  this->target = target;
  isBeforeDead = false;
  Disappear();
}
void DamageSmokeMove::WoundedEnable() {
  if (isBeforeDead) return;
  Show(true);
  CancelCalls(&DamageSmokeMove::Disappear);
  CallLater(&DamageSmokeMove::Disappear, woundEnableTime);
}
void DamageSmokeMove::BeforeDeadEnable() {
  if (isBeforeDead) return;
  isBeforeDead = true;
  CancelCalls(&DamageSmokeMove::Disappear);
  emit->Clear();
  Show(true);
}
void DamageSmokeMove::Disappear() {
  Show(false);
  emit->Clear();
}

void DamageSmokeMove::LateUpdate() {
  if (!isActive || !target) return;
  Owner().SetPosition(target->Position());
  Owner().SetRotation(target->Rotation());
}
