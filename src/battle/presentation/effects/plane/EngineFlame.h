#pragma once
#include "battle/presentation/effects/plane/IEngineFlame.h"

class Emitter;
class Renderer;

/// A flame of particles only. In battles all of them follow the player's speed; elsewhere they burn evenly.
class EngineFlame : public IEngineFlame {
 public:
  glm::vec3 maxEmitterLocalVelocity{0, 0, -15}, normalEmitterLocalVelocity{0, 0, -10};

  void Awake() override;
  void Update() override;
  void SetEmitterLocalVelocity(SpeedStatus newStatus) override;
  void ChangeSpeedStatus(SpeedStatus newStatus) override;

 protected:
  void OnSpeed(SpeedStatus status) override;

 private:
  Ref<Emitter> _emitter;
  Ref<Renderer> _renderer;
  Color color;  // of the material
  float alpha = 0, targetAlpha = 0, alphaChangeVelocity = 0;
  glm::vec3 targetEmitterLocalVelocity{0}, curEmitterChangeVelocity{0};
  float curEmitterVelocityTime = 0.02f;
};
