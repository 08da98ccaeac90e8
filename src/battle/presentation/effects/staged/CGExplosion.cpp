#include "battle/presentation/effects/staged/CGExplosion.h"

#include "battle/presentation/camera/CameraManager.h"
#include "battle/presentation/effects/small/SpriteAnimationControl.h"
#include "engine/render/effects/ParticleSystem.h"

void CGExplosion::Play(const std::string&) {
  CallLater(&CGExplosion::End, lastTime);
  for (const auto& system : particleSystems) {
    if (!system || !system->Owner().Active()) continue;
    system->Stop(false);
    system->Clear(false);
    system->Play(false);
  }
  LateUpdate();
  if (spriteAnim) spriteAnim->Play();
}
void CGExplosion::End() {
  if (spriteAnim) spriteAnim->Stop();
}
void CGExplosion::LateUpdate() {
  if (spriteAnim) CameraManager::FaceViewer(spriteAnim->Owner());
}
