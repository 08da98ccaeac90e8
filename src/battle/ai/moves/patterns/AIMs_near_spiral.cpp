/*
 * Turns towards the target for 3 seconds, then breaks away until second 8.
 */
#include "battle/ai/moves/patterns/AIMs_near_spiral.h"

#include "battle/ai/AIUtilities.h"
#include "battle/ai/moves/AIEntity.h"
#include "battle/ai/moves/AIStateMachine.h"

void AIMs_near_spiral::Fly(AIEntity& entity) {
  constexpr double kChasing = 3, kLeaving = 5;  // seconds
  constexpr int kStraightFrom = 16;             // the best break away in a straight line
  const double seconds = SecondsIn(entity);
  if (seconds > kChasing + kLeaving) return entity.sm->SwitchState();
  const bool isChasing = seconds <= kChasing;
  const bool breaksStraight = entity.isRobotAI && entity.intelligent >= kStraightFrom;
  // Pilots who break straight renew the heading only during the chase, so it is frozen when they
  // leave. The others renew it while leaving, and so keep reacting to the target.
  if (isChasing == breaksStraight) entity.lastRunAwayQuaternion = GetRotationByMoveStateType(entity);
  if (!isChasing) return Steer(entity);
  if (!entity.AttackTarget) return;
  AIUtilities::RotateTowardPosition(entity, entity.AttackTarget->Position(), entity.otherRotateSpeed);
}
