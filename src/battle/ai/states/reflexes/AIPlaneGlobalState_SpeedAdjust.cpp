/*
 * Lets the speed glide towards a goal that follows from `SpeedStatus`, which other states set.
 * Near a player whom he attacks, a fixed speed takes its place. `CheckPlayer` decides that twice a
 * second and leaves its answer in `_isNearPlayer`.
 */
#include "battle/ai/states/reflexes/AIPlaneGlobalState_SpeedAdjust.h"

#include "battle/ai/states/AIPlaneEntity.h"
#include "battle/ai/units/AIPlaneAction.h"
#include "battle/units/PlaneProperty.h"
#include "battle/units/UnitManager.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"

static constexpr double kCheckPlayerInterval = 0.5;

void AIPlaneGlobalState_SpeedAdjust::Enter(AIPlaneEntity&) {
  _nextCheckPlayerTime = Clock::Game() + kCheckPlayerInterval;
}

bool AIPlaneGlobalState_SpeedAdjust::Excute(AIPlaneEntity& entity) {
  constexpr float kTime = 0.5f;
  // `_speedUpVelocity` carries the rate of change from one call to the next, which keeps the glide
  // smooth when the goal jumps.
  entity.CurrentSpeed = SmoothDamp(entity.CurrentSpeed, GoalSpeed(entity), _speedUpVelocity, kTime, Clock::Frame());
  if (Clock::Game() >= _nextCheckPlayerTime) {
    _nextCheckPlayerTime = Clock::Game() + kCheckPlayerInterval;
    CheckPlayer(entity);
  }
  return false;
}

float AIPlaneGlobalState_SpeedAdjust::GoalSpeed(const AIPlaneEntity& entity) const {
  constexpr float kBehindPlayer = 72;
  const Tarn::PlaneProperty& plane = *entity.PlaneAction->PlaneProperty;
  if (_isNearPlayer) return kBehindPlayer;
  if (entity.SpeedStatus == AIPlaneSpeedStatus::regular) return plane.NormalSpeed;
  return entity.SpeedStatus == AIPlaneSpeedStatus::up ? plane.MaxSpeed : plane.MinSpeed;
}

void AIPlaneGlobalState_SpeedAdjust::CheckPlayer(const AIPlaneEntity& entity) {
  constexpr float kNear = 120 * 120;
  constexpr int kUntilNear = 6, kUntilFar = 4;
  const bool hasTarget = entity.HasTarget();
  const float distance = entity.SqrDistanceToTarget();
  // Without a target the fixed speed ends at once, with no counting.
  if (_isNearPlayer && !hasTarget) {
    _isNearPlayer = false;
    _checkSucCnt = 0;
    return;
  }
  const bool isPlayer = hasTarget && entity.AttackTargetUnit->UnitManType == Tarn::UnitManType::Player;
  // Only checks that contradict the present answer count, and one that agrees sets the count back
  // to 0. It takes six in a row closer than 120 to switch on, and four in a row farther away to
  // switch off, so a plane at the border doesn't flicker between two speeds.
  const bool saysOtherwise = _isNearPlayer ? distance > kNear : isPlayer && distance < kNear;
  _checkSucCnt = saysOtherwise ? _checkSucCnt + 1 : 0;
  if (_checkSucCnt < (_isNearPlayer ? kUntilFar : kUntilNear)) return;
  _isNearPlayer = !_isNearPlayer;
  _checkSucCnt = 0;
}
