/*
 * Holds a climb for two seconds whenever the plane is below 500, and starts another if that was
 * not enough.
 */
#include "battle/ai/moves/reflexes/AvoidTerrianByHeightState.h"

#include "battle/ai/AIUtilities.h"
#include "battle/ai/moves/AIEntity.h"
#include "battle/ai/moves/AIStateMachine.h"
#include "engine/object/Clock.h"

bool AvoidTerrianByHeightState::AIExcute(AIEntity& entity) {
  constexpr float kAwareHeight = 500;
  constexpr double kClimb = 2;  // seconds
  if (Clock::Game() < _avoidUntil) {
    AIUtilities::RotateTowardRotation(entity, _targetRot, entity.searchRotateSpeed);
    return true;
  }
  if (entity.AITrans->Position().y < kAwareHeight) {
    _avoidUntil = Clock::Game() + kClimb;
    _targetRot = AIUtilities::Upwards(entity);
    _isAvoiding = true;
    return true;
  }
  // _isAvoiding stays set through climbs that follow each other, so a new move is chosen once,
  // after the last.
  if (_isAvoiding) entity.sm->SwitchState();
  _isAvoiding = false;
  return false;
}
