#pragma once
#include "battle/ai/states/IAIPlaneState.h"

/// Fires one missile or several, or thinks better of it.
class AIPlaneFireState_FireMissile : public IAIPlaneState {
 public:
  AIPlaneFireState_FireMissile() : IAIPlaneState(AIPlaneStateType::Fire_FireMissile) {}
  void Enter(AIPlaneEntity& entity) override;
  bool Excute(AIPlaneEntity& entity) override;

 private:
  double _fireNextMissileTime = 0;
  int _fireMissileCnt = 0;
};
