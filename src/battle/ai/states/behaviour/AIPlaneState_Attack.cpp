/*
 * Supplies the aim points for states that fly at, beside or around the target.
 * `AIPlaneState_CfgState` calls `Begin` once on entry and `AimPoint` in each frame after it has
 * made sure that there is a target, which is why `AimPoint` uses the target untested. Some aim
 * points also switch to another state or start a roll; the frame still ends by steering to the
 * point they return.
 */
#include "battle/ai/states/behaviour/AIPlaneState_Attack.h"

#include "battle/ai/AIUtilities.h"
#include "battle/ai/states/AIPlaneEntity.h"
#include "battle/ai/states/AIPlaneStateMachine.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"
#include "engine/object/Random.h"

using enum AIPlaneStateType;

void AIPlaneState_Attack::Begin(AIPlaneEntity&) {
  const bool isSlowAttack = StateType == NearDownSpeedAttack || StateType == NearDownSpeedAttackGround;
  // Checks five times a second instead of once whether the state still fits.
  if (isSlowAttack) _checkInterval = 0.2f;
}
glm::vec3 AIPlaneState_Attack::AimPoint(AIPlaneEntity& entity) {
  return entity.AttackTarget->Position() + entity.AttackTarget->Rotation() * _offset;
}

AIPlaneState_UpSpeedThruPre::AIPlaneState_UpSpeedThruPre(AIPlaneStateType stateType, int side)
    : AIPlaneState_Attack(stateType, TargetLost | Distance | OwnArea, {300 * side, 0, 0}), _side(side) {}

void AIPlaneState_UpSpeedThruPre::Begin(AIPlaneEntity&) { _nextCheckFrame = Clock::FrameCount() + 2; }
glm::vec3 AIPlaneState_UpSpeedThruPre::AimPoint(AIPlaneEntity& entity) {
  // Looks every second frame: area 7 or 2 is outside the places of this state, and the slower
  // check of `OwnArea` would end it there by a new draw. This gives the crossing a chance to come
  // first.
  if (Clock::FrameCount() >= _nextCheckFrame) {
    _nextCheckFrame = Clock::FrameCount() + 2;
    const int area = AIUtilities::CalcRelativeArea(entity.AttackTarget, entity.AITrans->Position());
    if (area == (_side < 0 ? 7 : 2)) {
      entity.MajorStateMachine->EnterState(_side < 0 ? FitBeCannonHitL2R : FitBeCannonHitR2L);
    }
  }
  return AIPlaneState_Attack::AimPoint(entity);
}

void AIPlaneState_MidMissileFire::Begin(AIPlaneEntity&) {
  _rotateAngle = AIUtilities::CalcRandomRotateAngle(_minAngle, _maxAngle);
}
glm::vec3 AIPlaneState_MidMissileFire::AimPoint(AIPlaneEntity& entity) {
  // The direction is taken anew each frame but the angle stays, so the nose keeps the same offset
  // while the target moves.
  return FarPoint(entity, WayToTarget(entity), _rotateAngle);
}

// ---------------------------------------------------------------- circles

void AIPlaneState_NearRotate::Begin(AIPlaneEntity& entity) {
  constexpr float kSteepest = 0.08f;
  _nextCheckAerobaticTime = 0;
  _nextCheckSpeedUpTime = Clock::Game() + 0.5;
  // Entering may happen without a target, hence the test. At a distance of 500 the point is at
  // most 40 higher or lower.
  _randomAltitudeDiff =
      entity.HasTarget() ? glm::length(WayToTarget(entity)) * Random::Range(-kSteepest, kSteepest) : 0;
}
glm::vec3 AIPlaneState_NearRotate::AimPoint(AIPlaneEntity& entity) {
  CheckAerobatic(entity);
  CheckSpeedUp(entity);
  // The point lies as far beyond the target as the pilot is before it: with the target 400 ahead
  // he steers for 800.
  return entity.AttackTarget->Position() + WayToTarget(entity) + glm::vec3(0, _randomAltitudeDiff, 0);
}

/// The angle from the pilot's nose to the target, less the angle between the headings of both. None when the target
/// isn't close.
static std::optional<float> Lead(const AIPlaneEntity& entity, glm::vec3 way) {
  constexpr float kClose = 500;
  const glm::vec3 ahead = entity.AITrans->Forward();
  if (glm::length(way) > kClose) return std::nullopt;
  return Angle(way, ahead) - Angle(entity.AttackTarget->Forward(), ahead);
}
void AIPlaneState_NearRotate::CheckAerobatic(AIPlaneEntity& entity) {
  if (Clock::Game() < _nextCheckAerobaticTime) return;
  // Set before the tests, so a failed draw also costs two seconds.
  _nextCheckAerobaticTime = Clock::Game() + 2;
  const glm::vec3 way = WayToTarget(entity);
  const auto lead = Lead(entity, way);
  // A lead below 27.5 allows a roll, one between 27.5 and 37.5 more speed. With the target 40 off
  // the nose and headings 15 apart it is 25: a roll.
  if (entity.IsInAerobatic() || !lead || *lead >= 27.5f) return;
  if (entity.GradeParam.nearDisAeroProb <= Random::Range(0.f, 1.f)) return;
  const bool isRight = glm::dot(way, entity.AITrans->Right()) > 0;
  entity.MajorStateMachine->StartAerobatic(isRight ? AIAerobaticType::right : AIAerobaticType::left);
}
void AIPlaneState_NearRotate::CheckSpeedUp(AIPlaneEntity& entity) {
  if (Clock::Game() < _nextCheckSpeedUpTime) return;
  _nextCheckSpeedUpTime = Clock::Game() + 0.5;
  // A pilot who already hurries would otherwise enter the same state again and restart its time.
  const auto lead = StateType == NearUpSpeedRotate ? std::nullopt : Lead(entity, WayToTarget(entity));
  if (!lead || *lead <= 27.5f || *lead >= 37.5f) return;
  if (entity.GradeParam.nearDisACRTProb > Random::Range(0.f, 1.f)) {
    entity.MajorStateMachine->EnterState(NearUpSpeedRotate);
  }
}
