/*
 * Eases the plane's speed towards a goal that is worked out afresh on each call from where the
 * target is and which way it faces. The rules for the goal are tried in order, and the first that
 * fits wins.
 */
#include "battle/ai/moves/reflexes/AdjustSpeedState.h"

#include "battle/ai/moves/AIEntity.h"
#include "battle/ai/moves/AIStateMachine.h"
#include "battle/ai/moves/patterns/AIMoveStateBeta.h"
#include "battle/ai/units/AIPlaneAction.h"
#include "battle/flow/BattleContext.h"
#include "battle/units/PlaneProperty.h"
#include "battle/units/UnitManager.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"

/// Whether the pilot's target is a player who follows him at full speed.
static bool IsChased(const AIEntity& entity) {
  // targetUnitManager must be set here; GoalSpeed asks only while there is an AttackTarget.
  const UnitManager& target = *entity.targetUnitManager;
  return !BattleContext::IsPlayerTeamate(entity.PlaneAction->UnitManager->Camp) &&
         target.UnitManType == Tarn::UnitManType::Player && target.UnitType == Tarn::UnitType::Plane &&
         target.IsSpeedUp();
}

static float GoalSpeed(const AIEntity& entity) {
  // Squared, to match SqrDistanceToTarget: close means within 200.
  constexpr float kClose = 200 * 200;
  const Tarn::PlaneProperty& plane = *entity.PlaneAction->PlaneProperty;
  if (const auto& target = entity.AttackTarget) {
    const glm::vec3 ahead = entity.AITrans->Forward();
    const bool isClose = entity.SqrDistanceToTarget() < kClose;
    const bool isBehind = glm::dot(ahead, target->Position() - entity.AITrans->Position()) < 0;
    const float angle = Angle(ahead, target->Forward());
    if (isClose && isBehind) return plane.MaxSpeed;
    // A close target behind was dealt with above, so this one is in front; braking keeps the plane
    // from overshooting it.
    if (isClose && angle < 60) return plane.MinSpeed;
    if (isBehind && angle < 30 && IsChased(entity)) return plane.MaxSpeed;
    if (const auto move = entity.sm->CurrentMove()) return plane.NormalSpeed * move->SpeedScale;
  }
  // Also reached with a target, when no current move gives a scale.
  return plane.NormalSpeed;
}

bool AdjustSpeedState::AIExcute(AIEntity& entity) {
  // speedUpVelocity carries the damping from frame to frame; with a target the goal is approached
  // faster.
  entity.CurrentSpeed = SmoothDamp(entity.CurrentSpeed, GoalSpeed(entity), entity.speedUpVelocity,
                                   entity.AttackTarget ? 0.5f : 2, Clock::Frame());
  return false;
}
