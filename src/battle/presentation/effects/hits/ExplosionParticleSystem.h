#pragma once
#include <vector>

#include "engine/object/SceneObject.h"

class ParticleSystem;

/// All that flies about in one explosion.
class ExplosionParticleSystem : public Component {
 public:
  /// Those at its object and below it, unless the template names others.
  std::vector<Ref<ParticleSystem>> particleSystems;

  void MakeEffect();
  void InitParticleSystem();

  void Validate() override;
  void Awake() override;
};
