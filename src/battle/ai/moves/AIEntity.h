#pragma once
#include "battle/ai/AIAerobaticType.h"
#include "battle/ai/IAIPlaneEntity.h"

struct AIActionPara;
class AIStateMachine;
class UnitManager;

/// A pilot who flies one move after the other around his target, and attacks in between. Times are game time.
class AIEntity : public IAIPlaneEntity {
 public:
  explicit AIEntity(const Ref<AIPlaneAction>& planeAction);

  Ref<AIStateMachine> sm;
  Ref<UnitManager> targetUnitManager;  // of `AttackTarget`; none without a target

  // ---- the pilot's skills
  int intelligent = 0;     // the level of his moves
  bool isRobotAI = false;  // better than the ordinary ones, who come in waves
  float searchTime = 3;    // he turns after his target for so long at most
  float searchRotateSpeed = 40;
  float otherRotateSpeed = 30;
  float canSearchTime = 30;  // seconds between two attacks
  float fireProb = 0.7f;
  float fireMissileInterval = 10;
  float sqrLockDistance = 4'000'000;
  float canSeeAngle = 30;
  float aerobaticReactDelay = 1;
  float enterAerobaticProb = 0.2f;

  // ---- what the pilot does at present
  bool isInAerobatic = false;
  AIAerobaticType aerobaticCmd = AIAerobaticType::top;
  float speedUpVelocity = 0;           // of the plane's speed
  double lastEnterTime = 0;            // the end of his last attack
  double lastEnterStateTime = 0;       // the beginning of what he does now
  double lastChangeDirectionTime = 0;  // when he last thought about changing sides
  double lastFireMissileTime = 0;
  double lastSearchSpecialBackTime = 0;         // when he last thought about turning back at once
  glm::quat lastRunAwayQuaternion{1, 0, 0, 0};  // the heading of his move

  void SetTarget(const Ref<UnitManager>& target);
  void ExecuteMachine() override;

 private:
  void SetIntelligent(int aiId);
};
