/*
 * Handles a cannon attack from aiming to the last shot. AIEnter may also send off a missile at
 * once. Each frame then turns the plane, waits out the aiming time, and fires at intervals until
 * SwitchState ends the attack. That call leads to AIExit, which stops the cannon if it was
 * started.
 */
#include "battle/ai/moves/attack/CannonFireState.h"

#include "battle/ai/AIUtilities.h"
#include "battle/ai/moves/AIEntity.h"
#include "battle/ai/moves/AIStateMachine.h"
#include "battle/ai/units/AIPlaneAction.h"
#include "battle/units/CannonProperty.h"
#include "battle/units/UnitManager.h"
#include "battle/units/weapons/RateOfFire.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"

static constexpr double kAiming = 1;  // seconds
static constexpr float kFireInterval = 0.2f;

void CannonFireState::AIEnter(AIEntity& entity) {
  _isDoingCannonFire = false;
  entity.lastEnterStateTime = _lastCannonFireTime = Clock::Game();
  if (!entity.AttackTarget || !AIUtilities::CanFireMissile(entity)) return;
  entity.lastFireMissileTime = Clock::Game();
  entity.PlaneAction->MissileFire(entity.targetUnitManager);
}
void CannonFireState::AIExit(AIEntity& entity) {
  if (_isDoingCannonFire) entity.PlaneAction->CannonFireStop();
}

bool CannonFireState::AIExcute(AIEntity& entity) {
  RotateTowardCannonTarget(entity);
  const double seconds = Clock::Game() - entity.lastEnterStateTime;
  if (seconds <= kAiming) return true;
  const float hotTime = entity.PlaneAction->CannonProperty->HotTime;
  // The aiming second is added because both are counted from entry: with a HotTime of 3, shots can
  // fall between seconds 1 and 4.
  if (seconds >= hotTime + kAiming || !AIUtilities::isInCannonCondition(entity)) {
    entity.sm->SwitchState();
  } else if (IsShotDue(_lastCannonFireTime, kFireInterval)) {
    CannonFire(entity);
  }
  return true;
}
void CannonFireState::CannonFire(AIEntity& entity) {
  // CannonFireStart runs once per attack, before the first shot, and the flag tells AIExit that a
  // stop is owed.
  if (!_isDoingCannonFire) {
    _isDoingCannonFire = true;
    entity.PlaneAction->CannonFireStart(entity.PlaneAction->CannonProperty->HotTime, kFireInterval);
  }
  entity.PlaneAction->CannonFire();
}

void CannonFireState::RotateTowardCannonTarget(AIEntity& entity) {
  constexpr float kTurnsFaster = 20;
  WatchForPassing(entity);
  if (_isVeryNearRotating) {
    AIUtilities::RotateTowardRotation(entity, _veryNearRotation, entity.searchRotateSpeed);
  } else {
    AIUtilities::setRotateDirection_predict(entity, entity.searchRotateSpeed + kTurnsFaster);
  }
}
void CannonFireState::WatchForPassing(const AIEntity& entity) {
  // This is the squared distance, hence the squared limits.
  const float distance = entity.SqrDistanceToTarget();
  if (distance >= 200 * 200) _isVeryNear_200 = _isVeryNear_100 = _isVeryNearRotating = false;
  const auto judge = [&](bool& isNear, float limit, float angle) {
    // Each limit is judged once per approach, until the distance is 200 or more again. At 180 an
    // angle of 8 degrees is under 12, so the heading is held; at 90 it must be under 4.
    if (isNear || distance >= limit * limit) return;
    isNear = true;
    const glm::vec3 towardsUs = -entity.AttackTarget->Forward();
    _isVeryNearRotating = Angle(towardsUs, entity.AITrans->Forward()) < angle;
    _veryNearRotation = LookRotation(towardsUs);
  };
  judge(_isVeryNear_200, 200, 12);
  judge(_isVeryNear_100, 100, 4);
}
