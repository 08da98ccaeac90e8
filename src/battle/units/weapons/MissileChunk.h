#pragma once
#include "engine/object/SceneObject.h"

class ParticleSystem;

/// The smoke that a missile leaves behind.
class MissileChunk : public Component {
 public:
  Ref<::ParticleSystem> ParticleSystem;

  void Init(const Ref<SceneObject>& parent);
  /// The missile is gone: the smoke flies on for as long as it lasts.
  void DelayDestroy(float speed);

  void Validate() override;
  void OnDisable() override;

 private:
  Routine Begin();
  Routine FadeOut();

  float _speed = 600;
};
