/*
 * Flies to a point beside the target and, once in the right octant, cuts across its heading. Both
 * headings are worked out anew each frame, so they follow a target that turns. Each phase has its
 * own time limit, and either one ends in a new move.
 */
#include "battle/ai/moves/patterns/AIMs_etc_cross.h"

#include "battle/ai/moves/AIEntity.h"
#include "battle/ai/moves/AIStateMachine.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"

void AIMs_etc_cross::AIEnter(AIEntity& entity) {
  AIMoveStateBeta::AIEnter(entity);
  _isCrossing = false;
}

void AIMs_etc_cross::Fly(AIEntity& entity) {
  constexpr double kApproach = 12, kCrossing = 4;  // seconds
  entity.lastRunAwayQuaternion = _isCrossing ? WayAcross(entity) : WayBeside(entity);
  Steer(entity);
  // SwitchState has already entered the next move, so nothing below may run and touch
  // lastEnterStateTime.
  if (SecondsIn(entity) > (_isCrossing ? kCrossing : kApproach)) return entity.sm->SwitchState();
  if (_isCrossing) return;
  const int area = DetectTargetArea(entity);
  if (area == (IsLeft() ? 7 : 2)) {
    _isCrossing = true;
    // Restarting the clock gives the crossing its full 4 seconds, however long the approach took.
    entity.lastEnterStateTime = Clock::Game();
  } else if (area == 1 || area == 8 || area == (IsLeft() ? 2 : 7)) {
    entity.sm->SwitchState();  // the pilot is ahead of the target, or on its wrong side
  }
}

glm::quat AIMs_etc_cross::WayBeside(const AIEntity& entity) const {
  constexpr float kBeside = 300;
  const auto& target = entity.AttackTarget;
  if (!target) return {1, 0, 0, 0};
  const glm::vec3 beside = target->Position() + target->Right() * (IsLeft() ? -kBeside : kBeside);
  return LookRotation(beside - entity.AITrans->Position());
}
glm::quat AIMs_etc_cross::WayAcross(const AIEntity& entity) const {
  if (!entity.AttackTarget) return {1, 0, 0, 0};
  return LookRotation(Euler(0, IsLeft() ? 45.f : -45.f, 0) * entity.AttackTarget->Forward());
}
