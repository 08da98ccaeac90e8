#pragma once
#include <glm/vec3.hpp>

#include "battle/ai/states/IAIPlaneState.h"

/// Feels for the ground and the sea, and steers a free way for some seconds. Where there is none he turns back with
/// half a loop.
class AIPlaneGlobalState_AvoidObstacleV5 : public IAIPlaneState {
 public:
  AIPlaneGlobalState_AvoidObstacleV5() : IAIPlaneState(AIPlaneStateType::AvoidObstacleV5) {}
  void Enter(AIPlaneEntity& entity) override;
  bool Excute(AIPlaneEntity& entity) override;

 private:
  enum { Probing, Steering, TurningBack, FlyingOn };  // steps

  void Probe(AIPlaneEntity& entity);
  bool Steer(AIPlaneEntity& entity);

  glm::vec3 _targetDir{0, 0, 1};
  double _nextCheckTime = 0, _stepFinishTime = 0;
};
