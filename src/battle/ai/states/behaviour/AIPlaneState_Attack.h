#pragma once
#include "battle/ai/states/behaviour/AIPlaneState_CfgState.h"

/// Flies towards a point at the target, by default the target itself.
class AIPlaneState_Attack : public AIPlaneState_CfgState {
 public:
  /// `offset` is along the target's own axes.
  AIPlaneState_Attack(AIPlaneStateType stateType, int watches, glm::vec3 offset = glm::vec3(0))
      : AIPlaneState_CfgState(stateType, watches), _offset(offset) {}

 protected:
  void Begin(AIPlaneEntity& entity) override;
  glm::vec3 AimPoint(AIPlaneEntity& entity) override;

 private:
  const glm::vec3 _offset;
};

/// Flies beside the target, and from there across its nose, where the target's cannon may hit the pilot.
class AIPlaneState_UpSpeedThruPre : public AIPlaneState_Attack {
 public:
  /// -1 for the target's left side, 1 for its right one.
  AIPlaneState_UpSpeedThruPre(AIPlaneStateType stateType, int side);

 protected:
  void Begin(AIPlaneEntity& entity) override;
  glm::vec3 AimPoint(AIPlaneEntity& entity) override;

 private:
  const int _side;
  int _nextCheckFrame = 0;
};

/// Keeps the target to the side of the plane's nose, by a random angle.
class AIPlaneState_MidMissileFire : public AIPlaneState_CfgState {
 public:
  AIPlaneState_MidMissileFire(AIPlaneStateType stateType, int watches, float minAngle, float maxAngle)
      : AIPlaneState_CfgState(stateType, watches), _minAngle(minAngle), _maxAngle(maxAngle) {}

 protected:
  void Begin(AIPlaneEntity& entity) override;
  glm::vec3 AimPoint(AIPlaneEntity& entity) override;

 private:
  const float _minAngle, _maxAngle;
  glm::vec2 _rotateAngle{0};
};

/// Circles the target: the pilot always steers for a point beyond it. Close to the target he may roll aside, or hurry.
class AIPlaneState_NearRotate : public AIPlaneState_CfgState {
 public:
  explicit AIPlaneState_NearRotate(AIPlaneStateType stateType) : AIPlaneState_CfgState(stateType, Places) {}

 protected:
  void Begin(AIPlaneEntity& entity) override;
  glm::vec3 AimPoint(AIPlaneEntity& entity) override;

 private:
  void CheckAerobatic(AIPlaneEntity& entity);
  void CheckSpeedUp(AIPlaneEntity& entity);

  double _nextCheckAerobaticTime = 0, _nextCheckSpeedUpTime = 0;
  float _randomAltitudeDiff = 0;
};
