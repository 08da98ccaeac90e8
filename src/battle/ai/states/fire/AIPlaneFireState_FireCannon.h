/*
 * Times one burst from `Enter` on, and keeps in `_isFiring` whether `Exit` still has to stop the
 * cannon.
 */
#pragma once
#include "battle/ai/states/IAIPlaneState.h"

/// Fires until the cannon is hot.
class AIPlaneFireState_FireCannon : public IAIPlaneState {
 public:
  AIPlaneFireState_FireCannon() : IAIPlaneState(AIPlaneStateType::Fire_FireCannon) {}
  void Enter(AIPlaneEntity& entity) override;
  bool Excute(AIPlaneEntity& entity) override;
  void Exit(AIPlaneEntity& entity) override;

 private:
  double _lastFireCannonTime = 0, _beginFireCannonTime = 0;
  bool _isFiring = false;
};
