#include "battle/presentation/effects/hits/ExplosionParticlesControl.h"

#include "battle/presentation/camera/CameraManager.h"
#include "battle/presentation/effects/small/SpriteAnimationControl.h"
#include "core/pool/PoolManager.h"
#include "engine/render/effects/ParticleRenderer.h"
#include "engine/render/effects/ParticleSystem.h"
#include "engine/render/effects/SpriteRenderer.h"

void ExplosionParticlesControl::Play(const std::string& poolName, const Ref<SceneObject>& bindTrans) {
  this->poolName = poolName;
  this->bindTrans = bindTrans;
  CallLater(&ExplosionParticlesControl::End, lastTime);
  for (const auto& system : particleSystems) {
    const auto renderer = system->Get<ParticleRenderer>();
    if (!system->Owner().Active() || !renderer || !renderer->Visible()) continue;
    system->Stop(false);
    system->Clear(false);
    system->Play(false);
  }
  for (const auto& sprite : spriteAnims) {
    if (!sprite) continue;
    CameraManager::FaceViewer(sprite->Owner());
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
  for (const auto& sprite : spriteAnims) {
    const auto renderer = sprite ? sprite->Get<SpriteRenderer>() : nullptr;
    if (!renderer || !renderer->Visible()) continue;
    if (bindTrans) {
      Owner().SetPosition(bindTrans->Position());
      Owner().SetRotation(bindTrans->Rotation());
    }
    CameraManager::FaceViewer(sprite->Owner());
  }
}
