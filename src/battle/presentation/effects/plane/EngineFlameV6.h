#pragma once
#include "battle/presentation/effects/plane/IEngineFlame.h"

class ParticleSystem;

/// A flame of three meshes, one in the other, with rings that run along it. It grows while the player speeds up.
class EngineFlameV6 : public IEngineFlame {
 public:
  Ref<SceneObject> meshOut, meshIn, meshOutline;
  Ref<ParticleSystem> circleMove;
  bool isCurrenPlayerPlane = false;

  void OnEnable() override;
  void Start() override;
  void Update() override;
  void SetPlaneOwner(bool isCurrenPlayerPlane) override;
  void ChangeSpeedStatus(SpeedStatus newStatus) override;

 protected:
  virtual void InitData();
  virtual void UpdateEffect();
  void OnSpeed(SpeedStatus status) override;

 private:
  void ApplyLength();

  float majorScaleZ = 1, targetScaleZ = 1, scaleZVelocity = 0, scaleZVelocityTime = 1;
  float circleMoveTarget = 0.4f, circleMoveVelocity = 0, circleMoveSmoothTime = 0.2f;
  float meshOutRndZ = 1, meshInRndZ = 1, meshOutlineRndZ = 1;
};
