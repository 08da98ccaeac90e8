#pragma once
#include "engine/render/effects/ParticleSystem.h"

/// A particle system without turns or bursts: it makes particles as long as it is told to.
class Emitter : public ParticleSystem {
 public:
  bool Emitting = true;
  /// Added to the velocity that the shape gives new particles; in the object's space.
  glm::vec3 LocalVelocity{0};
  /// Up to so much is added along each axis, either way.
  glm::vec3 RandomVelocity{0};

  void LateUpdate() override;

 protected:
  glm::vec3 ExtraVelocity() const override;
};
