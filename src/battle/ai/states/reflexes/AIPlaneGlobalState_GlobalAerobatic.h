#pragma once
#include "battle/ai/states/IAIPlaneState.h"

/// Flies manoeuvres: those that dodge missiles, when the pilot dares to, and those that other states have started.
class AIPlaneGlobalState_GlobalAerobatic : public IAIPlaneState {
 public:
  AIPlaneGlobalState_GlobalAerobatic() : IAIPlaneState(AIPlaneStateType::GlobalAerobatic) {}
  void Enter(AIPlaneEntity& entity) override;
  bool Excute(AIPlaneEntity& entity) override;

 private:
  void DetectMissile(AIPlaneEntity& entity);

  double _nextDetectMissileTime = 0;
};
