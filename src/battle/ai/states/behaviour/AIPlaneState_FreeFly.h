#pragma once
#include "battle/ai/states/behaviour/AIPlaneState_CfgState.h"

/// Wanders to a point ahead.
class AIPlaneState_FreeFly : public AIPlaneState_CfgState {
 public:
  using AIPlaneState_CfgState::AIPlaneState_CfgState;

 protected:
  void Begin(AIPlaneEntity& entity) override;
  /// Whether the pilot has passed the point.
  bool IsOver(const AIPlaneEntity& entity) const override;
  glm::vec3 AimPoint(AIPlaneEntity&) override;

 private:
  glm::vec3 _targetPosition{0}, _initDir2Tar{0};
};

/// The first thing that a pilot does: he flies on.
class AIPlaneState_Init : public AIPlaneState_CfgState {
 public:
  AIPlaneState_Init() : AIPlaneState_CfgState(AIPlaneStateType::Init, 0) {}

 protected:
  glm::vec3 AimPoint(AIPlaneEntity& entity) override;
};
