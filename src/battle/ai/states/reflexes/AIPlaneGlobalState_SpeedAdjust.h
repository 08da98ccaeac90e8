#pragma once
#include "battle/ai/states/IAIPlaneState.h"

/// Flies at the speed that the pilot's present state asks for, and nearly stops on a player's tail.
class AIPlaneGlobalState_SpeedAdjust : public IAIPlaneState {
 public:
  AIPlaneGlobalState_SpeedAdjust() : IAIPlaneState(AIPlaneStateType::SpeedAdjust) {}
  void Enter(AIPlaneEntity& entity) override;
  bool Excute(AIPlaneEntity& entity) override;

 private:
  float GoalSpeed(const AIPlaneEntity& entity) const;
  void CheckPlayer(const AIPlaneEntity& entity);

  float _speedUpVelocity = 0;
  bool _isNearPlayer = false;
  double _nextCheckPlayerTime = 0;
  int _checkSucCnt = 0;  // how many checks in a row have contradicted `_isNearPlayer`
};
