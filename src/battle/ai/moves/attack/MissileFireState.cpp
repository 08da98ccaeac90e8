/*
 * Fires the missiles that AIEnter has counted out, turning towards the target meanwhile. Whether a
 * missile can be fired is checked only on entry. When none is left, or the target is gone, the
 * next AIExcute hands over to a new move.
 */
#include "battle/ai/moves/attack/MissileFireState.h"

#include "battle/ai/AIUtilities.h"
#include "battle/ai/moves/AIEntity.h"
#include "battle/ai/moves/AIStateMachine.h"
#include "battle/ai/units/AIPlaneAction.h"
#include "battle/units/UnitManager.h"
#include "engine/object/Clock.h"
#include "engine/object/Random.h"

void MissileFireState::AIEnter(AIEntity& entity) {
  _fireMissileCnt = !AIUtilities::CanFireMissile(entity) ? 0 : NeedDoubleFire(entity) ? 2 : 1;
  _fireNextMissileTime = Clock::Game();
}
bool MissileFireState::NeedDoubleFire(const AIEntity& entity) {
  constexpr double kSinceLast = 10;
  // A second missile needs a robot pilot, a 70% chance and more than 10 seconds since the last
  // launch.
  return entity.isRobotAI && Random::Range(0.f, 1.f) > 0.3f && entity.lastFireMissileTime + kSinceLast < Clock::Game();
}

bool MissileFireState::AIExcute(AIEntity& entity) {
  if (_fireMissileCnt < 1 || !entity.AttackTarget) {
    entity.sm->SwitchState();
    return true;
  }
  AIUtilities::setRotateDirection_predict(entity, entity.searchRotateSpeed);
  if (Clock::Game() <= _fireNextMissileTime) return true;
  _fireMissileCnt--;
  _fireNextMissileTime = Clock::Game() + (Random::Range(0.f, 1.f) < 0.5f ? 0.5 : 1);
  entity.lastFireMissileTime = Clock::Game();
  entity.PlaneAction->MissileFire(entity.targetUnitManager);
  return true;
}
