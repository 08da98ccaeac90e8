#include "battle/units/weapons/MissileChunk.h"

#include "core/pool/GenericPoolManager.h"
#include "engine/object/Clock.h"
#include "engine/render/effects/ParticleSystem.h"

void MissileChunk::Validate() {
  if (!ParticleSystem) ParticleSystem = Get<::ParticleSystem>();
}

void MissileChunk::Init(const Ref<SceneObject>& parent) {
  Owner().SetParent(parent);
  Owner().SetLocalPosition({0, 0, -15});
  Owner().SetLocalEuler({0, -180, 0});
  Run(Begin());
}
/// The first particles would else draw a line from where the last flight ended.
Routine MissileChunk::Begin() {
  ParticleSystem->Stop();
  ParticleSystem->Clear();
  co_await NextFrame;
  if (ParticleSystem) ParticleSystem->Play();
}

void MissileChunk::DelayDestroy(float speed) {
  Owner().SetParent(nullptr);
  _speed = speed;
  ParticleSystem->Stop();
  StopAllTasks();
  Run(FadeOut());
}
Routine MissileChunk::FadeOut() {
  for (float left = ParticleSystem->StartLifetime; left > 0; left -= Clock::Frame()) {
    Owner().SetPosition(Owner().Position() - Owner().Forward() * (_speed * Clock::Frame()));
    co_await NextFrame;
  }
  ObjectPooling::GenericPoolManager<MissileChunk>::Inst()->DestroyPooled(this);
}

void MissileChunk::OnDisable() { ParticleSystem->Clear(); }
