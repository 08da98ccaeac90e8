#pragma once
#include "battle/ai/states/IAIPlaneState.h"

/// Flies manoeuvres: away from missiles, if he dares to, and those that something else has started.
class AIPlaneGlobalState_GlobalAerobatic : public IAIPlaneState {
 public:
  AIPlaneGlobalState_GlobalAerobatic() : IAIPlaneState(AIPlaneStateType::GlobalAerobatic) {}
  void Enter(AIPlaneEntity& entity) override;
  bool Excute(AIPlaneEntity& entity) override;

 private:
  void DetectMissile(AIPlaneEntity& entity);

  double _nextDetectMissileTime = 0;
};
