#pragma once
#include <string>
#include <vector>

#include "engine/object/SceneObject.h"

class ParticleSystem;
class SpriteAnimationControl;

/// A small explosion that returns to its pool by itself. Only what somebody sees is played, and its sprites turn to the
/// viewer.
class ExplosionParticlesControl : public Component {
 public:
  static constexpr int LateOrder = 10;  // after the cameras

  float lastTime = 1;  // in seconds
  std::vector<Ref<ParticleSystem>> particleSystems;
  std::vector<Ref<SpriteAnimationControl>> spriteAnims;
  std::string poolName;
  Ref<SceneObject> bindTrans;  // what it moves with, if anything

  void Play(const std::string& poolName, const Ref<SceneObject>& bindTrans);
  void End();

  void LateUpdate() override;
};
