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
  ParticleSystem->Stop();
  ParticleSystem->Clear();
  _phase = Phase::Waits;
}

void MissileChunk::DelayDestroy(float speed) {
  Owner().SetParent(nullptr);
  _speed = speed;
  _leftTime = ParticleSystem->StartLifetime;
  _phase = Phase::FadesOut;
  ParticleSystem->Stop();
}

void MissileChunk::Update() {
  if (_phase == Phase::Waits) {
    // Not at once: it would draw a line from where its last flight ended.
    ParticleSystem->Play();
    _phase = Phase::Trails;
  } else if (_phase == Phase::FadesOut) {
    Owner().SetPosition(Owner().Position() - Owner().Forward() * (_speed * Clock::Frame()));
    _leftTime -= Clock::Frame();
    if (_leftTime <= 0) ObjectPooling::GenericPoolManager<MissileChunk>::Inst()->DestroyPooled(this);
  }
}

void MissileChunk::OnDisable() { ParticleSystem->Clear(); }
