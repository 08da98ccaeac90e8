#pragma once
#include <string>
#include <vector>

#include "engine/object/SceneObject.h"

class ParticleSystem;
class SpriteAnimationControl;

/// An explosion of staged scenes. Unlike those of battles it plays unseen, too, and belongs to no pool.
class CGExplosion : public Component {
 public:
  static constexpr int LateOrder = 10;  // after the cameras

  float lastTime = 1;  // of the sprite, in seconds
  std::vector<Ref<ParticleSystem>> particleSystems;
  Ref<SpriteAnimationControl> spriteAnim;

  void Play(const std::string& poolName);
  void End();

  void LateUpdate() override;
};
