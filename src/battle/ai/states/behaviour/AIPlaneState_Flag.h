#pragma once
#include "battle/ai/states/behaviour/AIPlaneState_CfgState.h"

class UnitManager;

/// Flies to a flag, or home with one: to the enemy's flag (`Flag_Capturing`), the own base (`Flag_Holding`), or the own
/// flag where it lies (`Flag_Recapture`).
class AIPlaneState_Flag : public AIPlaneState_CfgState {
 public:
  explicit AIPlaneState_Flag(AIPlaneStateType stateType) : AIPlaneState_CfgState(stateType, 0) {}
  /// From then on the pilot dodges missiles again.
  void Exit(AIPlaneEntity& entity) override;

 protected:
  void Begin(AIPlaneEntity& entity) override;
  bool IsOver(const AIPlaneEntity& entity) const override;
  glm::vec3 AimPoint(AIPlaneEntity& entity) override;

 private:
  glm::vec3 Destination(const AIPlaneEntity& entity) const;

  double _nextCheckTime = 0, _nextCheckForwardTime = 0, _nextCheckStraightFlyTime = 0, _straightFlyTime = 0;
};

/// Flies beside a friend who carries the enemy's flag, until an enemy comes near.
class AIPlaneState_Flag_Protect : public AIPlaneState_CfgState {
 public:
  AIPlaneState_Flag_Protect() : AIPlaneState_CfgState(AIPlaneStateType::Flag_Protect, 0) {}

 protected:
  void Begin(AIPlaneEntity& entity) override;
  bool IsOver(const AIPlaneEntity& entity) const override;
  glm::vec3 AimPoint(AIPlaneEntity& entity) override;

 private:
  Ref<UnitManager> _friendNeedProtect;
  float _rotateAngle = 0, _distance = 0;
  double _nextCheckEnemyTime = 0;
};
