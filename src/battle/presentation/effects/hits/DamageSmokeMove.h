#pragma once
#include "engine/object/SceneObject.h"

class Emitter;
class ParticleRenderer;

/// Smoke that follows a hit plane: for a moment after each wound, and for good once it is about to go down.
class DamageSmokeMove : public Component {
 public:
  float woundEnableTime = 3;  // in seconds

  void Init(const Ref<SceneObject>& target);
  void WoundedEnable();
  /// Until the next `Init`.
  void BeforeDeadEnable();
  void Disappear();

  void Awake() override;
  void LateUpdate() override;

 private:
  void Show(bool shown);

  Ref<SceneObject> target;
  Ref<Emitter> emit;
  Ref<ParticleRenderer> particleRender;
  bool isActive = false, isBeforeDead = false;
};
