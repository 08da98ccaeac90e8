/*
 * Turns the pilot towards his target and picks the attack once he can see it: cannon when near,
 * missile when farther off. The very first search begins with a wait. If searchTime runs out, a
 * new move begins instead. Leaving the search stamps lastEnterTime, from which the moves count the
 * time to the next search.
 */
#include "battle/ai/moves/attack/SearchTargetState.h"

#include <iterator>

#include "battle/ai/AIUtilities.h"
#include "battle/ai/moves/AIEntity.h"
#include "battle/ai/moves/AIStateMachine.h"
#include "battle/ai/moves/reflexes/AIAerobaticState.h"
#include "battle/units/UnitManager.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"
#include "engine/object/Random.h"

double SearchTargetState::GetRandomFirstSearchWaitTime() {
  static constexpr double kTimes[] = {2, 4, 6, 8};
  static constexpr int kCount = std::size(kTimes);
  // Shared by all pilots, so two draws in a row never give the same time. If 3 follows 3, the
  // index wraps to 0 and the wait is 2 seconds.
  static int last = 0;
  const int next = Random::Range(0, kCount);
  last = next == last ? (next + 1) % kCount : next;
  return kTimes[last];
}

void SearchTargetState::AIEnter(AIEntity& entity) {
  entity.lastEnterStateTime = Clock::Game();
  if (_isFirstEnterSearch) _firstSearchWaitTime = GetRandomFirstSearchWaitTime();
}
void SearchTargetState::AIExit(AIEntity& entity) { entity.lastEnterTime = Clock::Game(); }

bool SearchTargetState::AIExcute(AIEntity& entity) {
  constexpr float kCannon = 1400 * 1400;  // from here on a missile is better
  if (IsWaitForFirstSearch(entity)) return true;
  if (Clock::Game() > entity.lastEnterStateTime + entity.searchTime) {
    entity.sm->SwitchState();
  } else if (!AIUtilities::CanSeeTarget(entity)) {
    if (PassesTarget(entity)) {
      AIUtilities::RotateTowardRotation(entity, _veryNearRotation, entity.searchRotateSpeed);
    } else {
      RotateTowardSearchTarget(entity);
    }
  } else if (entity.SqrDistanceToTarget() < kCannon) {
    entity.sm->EnterFireCannonState();
  } else {
    entity.sm->EnterFireMissileState();
  }
  return true;
}

bool SearchTargetState::IsWaitForFirstSearch(AIEntity& entity) {
  if (!_isFirstEnterSearch) return false;
  if (entity.lastEnterStateTime + _firstSearchWaitTime > Clock::Game()) return true;
  _isFirstEnterSearch = false;
  // The search time starts afresh here, so the wait doesn't use it up.
  entity.lastEnterStateTime = Clock::Game();
  return false;
}

bool SearchTargetState::PassesTarget(const AIEntity& entity) {
  constexpr float kVeryNear = 200 * 200;
  const bool wasVeryNear = _isVeryNear;
  _isVeryNear = entity.SqrDistanceToTarget() < kVeryNear;
  if (!_isVeryNear) return false;
  // The decision is made once, on coming within 200, and kept while the target stays that near.
  if (wasVeryNear) return _isVeryNearRotating;
  const float speed = entity.targetUnitManager->GetSpeed();
  const glm::vec3 towardsUs = -entity.AttackTarget->Forward();
  const float secondsToMeet = std::sqrt(entity.SqrDistanceToTarget()) / (speed + entity.CurrentSpeed);
  // At distance 180 and a joint speed of 180 they meet in 1 second. With a rotate speed of 30, an
  // angle of 40 degrees can't be closed in time, so they pass.
  _isVeryNearRotating = !Approximately(speed, 0) &&
                        Angle(towardsUs, entity.AITrans->Forward()) > secondsToMeet * entity.searchRotateSpeed;
  _veryNearRotation = LookRotation(towardsUs);
  return _isVeryNearRotating;
}

void SearchTargetState::RotateTowardSearchTarget(AIEntity& entity) {
  constexpr float kClose = 1000 * 1000;
  // CanSearchSpecialBack must be asked last, because it uses up the 2-second interval even when
  // its draw fails.
  if (entity.isRobotAI && entity.SqrDistanceToTarget() < kClose && AIUtilities::isFrontOfTarget(entity) &&
      CanSearchSpecialBack(entity)) {
    AIAerobaticState::StartAerobaticMove(entity, AIAerobaticType::rapidBack);
  } else {
    AIUtilities::setRotateDirection_predict(entity, entity.searchRotateSpeed);
  }
}
bool SearchTargetState::CanSearchSpecialBack(AIEntity& entity) {
  constexpr double kInterval = 2;
  if (Clock::Game() <= entity.lastSearchSpecialBackTime + kInterval) return false;
  entity.lastSearchSpecialBackTime = Clock::Game();
  // Level 3 gives a chance of 0.3.
  return Random::Range(0.f, 1.f) < static_cast<float>(entity.intelligent) * 0.1f;
}
