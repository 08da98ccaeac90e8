/*
 * The resting state of the fire machine, to which the cannon and missile states return. Each call
 * first looks for a chance to fire, missiles before cannon, and turns to decoys only if
 * `CheckFire` says no. The times of the last shots outlive a change of state, so the pauses
 * between attacks hold across bursts.
 */
#include "battle/ai/states/fire/AIPlaneFireState_PrepareFire.h"

#include <algorithm>

#include "battle/ai/AIUtilities.h"
#include "battle/ai/states/AIPlaneEntity.h"
#include "battle/ai/states/AIPlaneStateMachine.h"
#include "battle/ai/units/AIPlaneAction.h"
#include "battle/units/MissileProperty.h"
#include "battle/units/weapons/MissileTrace.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"
#include "engine/object/Random.h"

static float AngleToTarget(const AIPlaneEntity& entity) {
  return Angle(entity.AITrans->Forward(), entity.AttackTarget->Position() - entity.AITrans->Position());
}
/// The farther away a target is, the farther to the side the pilot still sees it.
static bool CanSeeTarget(const AIPlaneEntity& entity) {
  if (!entity.HasTarget()) return false;
  const float distance = entity.SqrDistanceToTarget();
  // The distance is squared, so the factor is 0.25 at 500, 1 at 1000, and stays at 2 from about
  // 1414 on. With a `CanSeeAngle` of 30 that makes 7.5, 30 and 60 degrees, unless 0.8 of the
  // missile's largest turn is less.
  const float most = std::min(entity.CanSeeAngle * std::min(distance * 1e-6f, 2.f),
                              entity.PlaneAction->MissilePropertyToAir->MaxRotateAngle * 0.8f);
  return distance <= entity.SqrLockDistance && AngleToTarget(entity) <= most;
}

void AIPlaneFireState_PrepareFire::Enter(AIPlaneEntity&) { _lastCheckTime = Clock::Game(); }
bool AIPlaneFireState_PrepareFire::Excute(AIPlaneEntity& entity) {
  if (!CheckFire(entity)) CheckFireDecoy(entity);
  return false;
}

bool AIPlaneFireState_PrepareFire::CheckFire(AIPlaneEntity& entity) {
  constexpr double kInterval = 0.2;
  constexpr float kCannonDistance = 1400 * 1400, kCannonAngle = 15;
  const double now = Clock::Game();
  if (now - _lastCheckTime <= kInterval) return false;
  _lastCheckTime = now;
  if (!CanSeeTarget(entity)) return false;
  const auto& machine = entity.MajorStateMachine->FireStateMachine;
  if (now - _lastFireMissileTime > entity.FireMissileInterval) {
    // The pause starts here, so it also runs when the missile state then draws no missile at all.
    _lastFireMissileTime = now;
    machine->EnterState(AIPlaneStateType::Fire_FireMissile);
    return true;
  }
  if (now - _lastFireCannonTime <= entity.FireCannonInterval || entity.SqrDistanceToTarget() >= kCannonDistance) {
    return false;
  }
  // The cannon's pause begins before the angle is tested: a target 15 degrees or more off the nose
  // uses up this chance.
  _lastFireCannonTime = now;
  if (AngleToTarget(entity) < kCannonAngle) machine->EnterState(AIPlaneStateType::Fire_FireCannon);
  return true;
}

void AIPlaneFireState_PrepareFire::CheckFireDecoy(AIPlaneEntity& entity) {
  constexpr double kInterval = 2, kFreeze = 5;
  constexpr float kAware = 800;
  const double now = Clock::Game();
  if (now < _nextCheckFireDecoyTime) return;
  // Set before the search, so that finding no missile, or a draw against decoys, also costs two
  // seconds. A release below makes it five.
  _nextCheckFireDecoyTime = now + kInterval;
  if (!AIUtilities::FindChasingMissile(entity, kAware, true)) return;
  if (Random::Range(0.f, 1.f) >= entity.BehaviourParam.releaseDecoyProb) return;
  _nextCheckFireDecoyTime = now + kFreeze;
  entity.PlaneAction->DecoyFire();
}
