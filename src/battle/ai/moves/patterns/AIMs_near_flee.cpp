/*
 * Weaves for 5 seconds and then leaves for 5 more. While leaving, the heading is renewed each
 * frame, so it changes as the target moves.
 */
#include "battle/ai/moves/patterns/AIMs_near_flee.h"

#include "battle/ai/AIUtilities.h"
#include "battle/ai/moves/AIEntity.h"
#include "battle/ai/moves/AIStateMachine.h"
#include "engine/object/Maths.h"
#include "engine/object/Random.h"

void AIMs_near_flee::Fly(AIEntity& entity) {
  constexpr double kWeaving = 5, kLeaving = 5;  // seconds
  const double seconds = SecondsIn(entity);
  if (seconds > kWeaving + kLeaving) return entity.sm->SwitchState();
  if (seconds <= kWeaving) return Weave(entity);
  entity.lastRunAwayQuaternion = GetRotationByMoveStateType(entity);
  Steer(entity);
}

/// Towards a point ahead of the target, but always some degrees beside it.
void AIMs_near_flee::Weave(AIEntity& entity) const {
  constexpr float kAhead = 1500;
  if (!entity.AttackTarget) return;
  glm::vec3 ahead = entity.AttackTarget->Forward() * kAhead;
  // Keeps the point at the target's height. A climbing target with forward (0, 0.6, 0.8) gets a
  // point only 1200 ahead.
  ahead.y = 0;
  // Drawn anew each frame, which makes the course waver.
  const auto aside = static_cast<float>(Random::Range(30, 70));
  const glm::quat heading = LookRotation(entity.AttackTarget->Position() + ahead - entity.AITrans->Position());
  AIUtilities::RotateTowardRotation(entity, heading * Euler(0, IsLeft() ? -aside : aside, 0), entity.otherRotateSpeed);
}
