/*
 * Answers the geometric questions of the pilots and turns their planes. The tests of targets and
 * missiles compare directions by angle or by the sign of a dot product and change nothing. Turning
 * goes through `RotateTowardRotation`, which moves the plane itself and leans its `Fighter`
 * separately. Pilots of type `AIEntity` are judged by their `AttackTarget`, and without one those
 * tests are false; the last functions serve pilots with a state machine.
 */
#include "battle/ai/AIUtilities.h"

#include <algorithm>
#include <cmath>

#include "battle/ai/moves/AIEntity.h"
#include "battle/ai/states/AIPlaneStateMachine.h"
#include "battle/ai/units/AIPlaneAction.h"
#include "battle/flow/BattleContext.h"
#include "battle/units/weapons/MissileTrace.h"
#include "config/CfgDataCollection.h"
#include "config/settings/PlaneCommonAttrCfgData.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"
#include "engine/object/Random.h"

// Numbers eight sectors of 45 degrees clockwise from the nose, heights ignored: 1 to 4 on the
// right from front to back, 8 to 5 on the left. A point 100 degrees to the right gives 100 / 45 =
// 2, so area 3; to the left it is area 6. Exactly 180 degrees would give 4, hence the cap at 3.
int AIUtilities::CalcRelativeArea(const Ref<SceneObject>& viewerTrans, glm::vec3 point) {
  if (!viewerTrans) return 1;
  const auto flat = [](glm::vec3 v) { return glm::vec3(v.x, 0, v.z); };
  const glm::vec3 way = flat(point - viewerTrans->Position());
  const int fromAhead = std::min(static_cast<int>(Angle(flat(viewerTrans->Forward()), way) / 45), 3);
  return glm::dot(flat(viewerTrans->Right()), way) > 0 ? 1 + fromAhead : 8 - fromAhead;
}
bool AIUtilities::IsInArea(int curArea, int areaRangeMask) {
  // Bit n stands for area n, so 258 = 2 + 256 allows areas 1 and 8; a mask of 0 allows every area.
  // Masking with 31 keeps the shift within the width of an int.
  return areaRangeMask == 0 || (areaRangeMask & 1 << (curArea & 31)) != 0;
}

void AIUtilities::RotateTowardPosition(IAIPlaneEntity& srcEntity, glm::vec3 targetPosition, float rotateSpeed) {
  RotateTowardRotation(srcEntity, LookRotation(targetPosition - srcEntity.AITrans->Position()), rotateSpeed);
}
void AIUtilities::RotateTowardRotation(IAIPlaneEntity& srcEntity, const glm::quat& destQua, float rotateSpeed) {
  constexpr float kLeaningTime = 0.6f;
  // Read before the turn, because the lean below follows from the whole turn that was still to
  // make, not from this frame's step.
  const glm::quat before = srcEntity.AITrans->Rotation();
  srcEntity.AITrans->SetRotation(RotateTowards(before, destQua, rotateSpeed * Clock::Frame()));
  if (!srcEntity.Fighter) return;
  // `RotateZVelocity` carries the speed of the lean from one frame to the next, so it has to stay
  // with the entity.
  const float z = SmoothDampAngle(srcEntity.Fighter->LocalEuler().z, getRotateZ_new(before, destQua),
                                  srcEntity.RotateZVelocity, kLeaningTime, Clock::Frame());
  srcEntity.Fighter->SetLocalEuler({0, 0, z});
}
glm::quat AIUtilities::Upwards(const IAIPlaneEntity& entity) {
  const glm::vec3 ahead = entity.AITrans->Forward();
  // One part ahead to eight parts up is a climb of about 83 degrees that keeps the compass
  // heading.
  return LookRotation(Normal({ahead.x, 0, ahead.z}) + glm::vec3(0, 8, 0));
}
// The lean for a sideways turn that is still to make: none below 10 degrees, 45 from 30 degrees
// on. Between them a rest of 20 gives 52 - 210 / 20 = 41.5, and at 30 the curve meets 45 without a
// jump.
float AIUtilities::getRotateZ_new(const glm::quat& preQua, const glm::quat& destQua) {
  const float rest = DeltaAngle(EulerOf(glm::inverse(preQua) * destQua).y, 0), size = std::abs(rest);
  if (size < 10) return 0;
  return std::copysign(size < 30 ? 52 - 210 / size : 45, rest);
}

glm::vec3 AIUtilities::CalcRandomTargetPoition(const IAIPlaneEntity& entity) {
  const glm::vec3 at = entity.AITrans->Position(), forward = entity.AITrans->Forward();
  return {CalcRandomAxisValue(at.x, forward.x, -8000, 8000), CalcRandomAxisValue(at.y, forward.y, 500, 4000),
          CalcRandomAxisValue(at.z, forward.z, -8000, 8000)};
}
float AIUtilities::CalcRandomAxisValue(float cur, float normalized, float min, float max) {
  constexpr float kStep = 400;
  // The step back gets likelier near the upper end and when the nose points down the axis. At 4000
  // between -8000 and 8000 the share is 0.75: flying across the axis turns back with 0.75, flying
  // straight up it never. At the minimum the chance is 0.
  const float backChance = (1 - normalized) * (cur - min) / (max - min);
  return std::clamp(Random::Range(0.f, 1.f) < backChance ? cur - kStep : cur + kStep, min, max);
}
glm::vec2 AIUtilities::CalcRandomRotateAngle(float minAngle, float maxAngle) {
  // The result lies on a circle of the drawn radius: radius 5 and x = 3 give y = 4 or -4. The
  // `max` keeps a rounding error from reaching the root as a negative number.
  const float radius = Random::Range(minAngle, maxAngle), x = Random::Range(-radius, radius);
  const float y = std::sqrt(std::max(0.f, radius * radius - x * x));
  return {x, Random::Range(0, 100) < 50 ? -y : y};
}

// Returns the first match in the order of the list, which need not be the nearest missile. Empty
// entries are skipped.
Ref<MissileTrace> AIUtilities::FindChasingMissile(const IAIPlaneEntity& entity, float distance, bool onlyBehind) {
  const SceneObject& plane = *entity.AITrans;
  const auto& missiles = BattleContext::GetMissileList();
  const auto found = std::ranges::find_if(missiles, [&](const auto& missile) {
    if (!missile || missile->TargetUnitManager != entity.PlaneAction->UnitManager) return false;
    const glm::vec3 way = missile->Owner().Position() - plane.Position();
    return glm::length(way) < distance && (!onlyBehind || glm::dot(way, plane.Forward()) < 0);
  });
  return found == missiles.end() ? nullptr : *found;
}

// ---------------------------------------------------------------- pilots who fly by moves

static glm::vec3 WayToTarget(const AIEntity& pilot) {
  return pilot.AttackTarget->Position() - pilot.AITrans->Position();
}
// The target is tested first because the way to it can't be had without one. The distance is
// compared squared, and the angle in degrees counts to each side of the nose.
static bool IsAhead(const AIEntity& pilot, float sqrDistance, float angle) {
  return pilot.AttackTarget && pilot.SqrDistanceToTarget() <= sqrDistance &&
         Angle(pilot.AITrans->Forward(), WayToTarget(pilot)) <= angle;
}

bool AIUtilities::CanSeeTarget(const AIEntity& srcEntity) {
  return IsAhead(srcEntity, srcEntity.sqrLockDistance, srcEntity.canSeeAngle);
}
bool AIUtilities::isInCannonCondition(const AIEntity& srcEntity) { return IsAhead(srcEntity, 1600 * 1600, 15); }
bool AIUtilities::isBackOfTarget(const AIEntity& srcEntity) {
  // Positive when the way to the target runs along the target's own heading, so the pilot is in
  // the half of space behind it.
  return srcEntity.AttackTarget && glm::dot(srcEntity.AttackTarget->Forward(), WayToTarget(srcEntity)) > 0;
}
bool AIUtilities::isFrontOfTarget(const AIEntity& srcEntity) {
  if (!srcEntity.AttackTarget) return false;
  const glm::vec3 forward = srcEntity.AITrans->Forward();
  // Both fly roughly the same way and the target is more than 120 degrees off this pilot's nose,
  // as the cosine of 120 degrees is -0.5.
  return Angle(forward, srcEntity.AttackTarget->Forward()) < 55 &&
         glm::dot(forward, Normal(WayToTarget(srcEntity))) < -0.5f;
}
bool AIUtilities::IsFaceTarget(const AIEntity& srcEntity) {
  return srcEntity.AttackTarget && glm::dot(srcEntity.AITrans->Forward(), WayToTarget(srcEntity)) > 0;
}
bool AIUtilities::CanFireMissile(const AIEntity& srcEntity) {
  // A `fireProb` of 0.3 passes in about 30% of calls, so the chance is one per call, not per
  // second. `lastFireMissileTime` is only read here.
  return Random::Range(0.f, 1.f) > 1 - srcEntity.fireProb &&
         srcEntity.lastFireMissileTime + srcEntity.fireMissileInterval < Clock::Game();
}
void AIUtilities::setRotateDirection_predict(AIEntity& srcEntity, float rotateSpeed) {
  constexpr float kTargetSpeed = 200;
  const auto& target = srcEntity.AttackTarget;
  if (!target) return;
  // The flight time of a shell over the present distance. If that is 2 seconds, the aim lies 400
  // ahead of the target, whose speed is assumed and not measured.
  const float seconds =
      glm::length(WayToTarget(srcEntity)) / CfgDataCollection::Get<PlaneCommonAttrCfgData>()->CannonSpeed;
  RotateTowardPosition(srcEntity, target->Position() + target->Forward() * (kTargetSpeed * seconds), rotateSpeed);
}

// ---------------------------------------------------------------- pilots that are state machines

void AIUtilities::TryAerobaticWhenMoveAway(AIPlaneEntity& entity, glm::vec3 targetPosition) {
  constexpr float kBehind = 150;
  if (entity.IsInAerobatic()) return;
  const SceneObject& plane = *entity.AITrans;
  // Only a point within 30 degrees of straight behind gives reason for the manoeuvre.
  if (Angle(plane.Forward(), targetPosition - plane.Position()) <= kBehind) return;
  if (entity.GradeParam.moveAwayFlipFlopProb > Random::Range(0.f, 1.f)) {
    entity.MajorStateMachine->StartAerobatic(AIAerobaticType::back);
  }
}
bool AIUtilities::IsRecaptureFlag(const AIPlaneEntity& entity) {
  return entity.MajorStateMachine->CurrentStateType() == AIPlaneStateType::Flag_Recapture;
}
bool AIUtilities::IsCloseToRecaptureFlag(const AIPlaneEntity& entity) {
  // The state is checked first, since a `Substep` of 1 in another state doesn't count.
  return IsRecaptureFlag(entity) && entity.MajorStateMachine->CurrentState->Substep == 1;
}
