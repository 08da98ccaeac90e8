#pragma once
#include "battle/ai/states/IAIPlaneState.h"

/// Watches for a moment to fire, and for missiles behind the plane, which flares may divert.
class AIPlaneFireState_PrepareFire : public IAIPlaneState {
 public:
  AIPlaneFireState_PrepareFire() : IAIPlaneState(AIPlaneStateType::Fire_PrepareFire) {}
  void Enter(AIPlaneEntity& entity) override;
  bool Excute(AIPlaneEntity& entity) override;

 private:
  /// Whether the pilot fires, or could have fired.
  bool CheckFire(AIPlaneEntity& entity);
  void CheckFireDecoy(AIPlaneEntity& entity);

  double _lastCheckTime = 0, _nextCheckFireDecoyTime = 0;
  double _lastFireCannonTime = 0, _lastFireMissileTime = 0;
};
