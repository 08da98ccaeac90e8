#pragma once
#include "battle/ai/states/behaviour/AIPlaneState_CfgState.h"

/// Flies to a point that he chooses once: away from the target, or far towards it.
class AIPlaneState_MoveAway : public AIPlaneState_CfgState {
 public:
  using AIPlaneState_CfgState::AIPlaneState_CfgState;

 protected:
  void Begin(AIPlaneEntity& entity) override;
  glm::vec3 AimPoint(AIPlaneEntity& entity) override;

 private:
  glm::vec3 ChoosePoint(const AIPlaneEntity& entity) const;

  glm::vec3 _targetPosition{0};
  double _nextCheckSpeedStatusTime = 0;
};
