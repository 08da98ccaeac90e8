#include "battle/presentation/effects/hits/ExplosionParticlesControl.h"

#include "battle/presentation/camera/CameraManager.h"
#include "battle/presentation/effects/small/SpriteAnimationControl.h"
#include "core/pool/PoolManager.h"
#include "engine/object/Maths.h"
#include "engine/render/Camera.h"
#include "engine/render/effects/ParticleRenderer.h"
#include "engine/render/effects/ParticleSystem.h"
#include "engine/render/effects/SpriteRenderer.h"

/// With its own upper side up.
static void FaceCamera(SceneObject& sprite, const Ref<Camera>& camera) {
  if (camera) sprite.SetRotation(LookRotation(camera->Owner().Position() - sprite.Position(), sprite.Up()));
}

Ref<Camera> ExplosionParticlesControl::GetCamera() const {
  return CameraManager::Exist() ? CameraManager::Inst()->CurrentCamera() : Camera::Main();
}

void ExplosionParticlesControl::Play(const std::string& poolName, const Ref<SceneObject>& bindTrans) {
  this->poolName = poolName;
  this->bindTrans = bindTrans;
  CallLater("End", lastTime);
  for (const auto& system : particleSystems) {
    const auto renderer = system->Get<ParticleRenderer>();
    if (!system->Owner().Active() || !renderer || !renderer->Visible()) continue;
    system->Stop(false);
    system->Clear(false);
    system->Play(false);
  }
  const auto camera = GetCamera();
  for (const auto& sprite : spriteAnims) {
    if (!sprite) continue;
    FaceCamera(sprite->Owner(), camera);
    const auto renderer = sprite->Get<SpriteRenderer>();
    if (renderer && renderer->Visible()) sprite->Play();
  }
  LateUpdate();
}

void ExplosionParticlesControl::End() {
  for (const auto& sprite : spriteAnims) {
    if (sprite) sprite->Stop();
  }
  ObjectPooling::PoolManager::Inst()->DestroyPooled(poolName, &Owner());
}

void ExplosionParticlesControl::LateUpdate() {
  const auto camera = GetCamera();
  for (const auto& sprite : spriteAnims) {
    const auto renderer = sprite ? sprite->Get<SpriteRenderer>() : nullptr;
    if (!renderer || !renderer->Visible()) continue;
    if (bindTrans) {
      Owner().SetPosition(bindTrans->Position());
      Owner().SetRotation(bindTrans->Rotation());
    }
    FaceCamera(sprite->Owner(), camera);
  }
}
