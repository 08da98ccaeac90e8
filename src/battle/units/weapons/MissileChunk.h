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
  void Update() override;
  void OnDisable() override;

 private:
  enum class Phase { Waits, Trails, FadesOut };
  Phase _phase = Phase::Waits;
  float _speed = 600;
  float _leftTime = 0;  // until the last of it has gone
};
