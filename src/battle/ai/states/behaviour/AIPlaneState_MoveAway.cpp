/*
 * Picks one target point when the state begins and then steers for it without following the target
 * any further. The state type decides which kind of point that is, so one class serves several
 * states. Some types may also start a manoeuvre as they begin, and the type for ground targets
 * sets the speed on the way.
 */
#include "battle/ai/states/behaviour/AIPlaneState_MoveAway.h"

#include "battle/ai/AIUtilities.h"
#include "battle/ai/states/AIPlaneEntity.h"
#include "battle/flow/BattleContext.h"
#include "battle/units/UnitManager.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"
#include "engine/object/Random.h"

using enum AIPlaneStateType;

/// The middle of all planes around the target.
static glm::vec3 MeleeCenter(const AIPlaneEntity& entity) {
  constexpr float kNear = 2000;
  const glm::vec3 target = entity.AttackTarget->Position();
  glm::vec3 sum(0);
  int count = 0;
  // The pilot's own plane and the target count too if they are alive and near.
  for (const auto& unit : BattleContext::GetAllUnits()) {
    if (!unit || !unit->IsAlive()) continue;
    const glm::vec3 place = unit->Root()->Position();
    if (glm::distance(place, target) >= kNear) continue;
    sum += place;
    count++;
  }
  // With nobody counted the target's own place stands in, which avoids a division by zero.
  return count > 0 ? sum / static_cast<float>(count) : target;
}
/// A point far from the melee, at its height.
static glm::vec3 FromMelee(const AIPlaneEntity& entity) {
  constexpr float kFar = 4000;
  const glm::vec3 place = entity.AITrans->Position(), center = MeleeCenter(entity);
  const glm::vec3 point = place + Normal(place - center) * kFar;
  return {point.x, center.y, point.z};
}
/// The turn by which a pilot drops back behind a target that is too close, towards its other side.
static glm::vec2 TurnBehind(const AIPlaneEntity& entity, glm::vec3 way) {
  const SceneObject& target = *entity.AttackTarget;
  const float angle = Angle(entity.AITrans->Forward(), target.Forward());
  // The sign tells on which side of the target the pilot is, and the size is the angle between
  // both noses: if they differ by 30 degrees, the turn is 30 or -30.
  return {0, glm::dot(-way, target.Right()) < 0 ? -angle : angle};
}

glm::vec3 AIPlaneState_MoveAway::ChoosePoint(const AIPlaneEntity& entity) const {
  // This must come first, as the ways below read the target.
  if (!entity.AttackTarget) return AIUtilities::CalcRandomTargetPoition(entity);
  const glm::vec3 way = WayToTarget(entity);
  switch (StateType) {
    case MoveAwayMeleeCenter:
      return FromMelee(entity);
    case NearBacksideAdjustDis:
      return FarPoint(entity, -entity.AITrans->Forward(), TurnBehind(entity, way));
    case NearMoveAway:
    case NearMoveAwayGround:
      return FarPoint(entity, -way, {0, Random::Range(-15.f, 15.f)});
    default:
      return FarPoint(entity, StateType == FarTrace ? way : -way, AIUtilities::CalcRandomRotateAngle(0, 15));
  }
}

void AIPlaneState_MoveAway::Begin(AIPlaneEntity& entity) {
  // Zero makes the first speed check due at once.
  _nextCheckSpeedStatusTime = 0;
  if (StateType == NearBacksideAdjustDis) _place.MaxDistance = 500;
  _targetPosition = ChoosePoint(entity);
  const bool isPlain = StateType == FarTrace || StateType == MoveAwayMeleeCenter || StateType == LowAiNearMoveAway ||
                       StateType == LowAiMidMoveAway;
  if (!isPlain) AIUtilities::TryAerobaticWhenMoveAway(entity, _targetPosition);
}

glm::vec3 AIPlaneState_MoveAway::AimPoint(AIPlaneEntity& entity) {
  // He brakes while the point is 45 degrees or more off the nose and speeds up once it is ahead,
  // judged anew every 0.2 seconds.
  if (StateType == NearMoveAwayGround && Clock::Game() >= _nextCheckSpeedStatusTime) {
    _nextCheckSpeedStatusTime = Clock::Game() + 0.2;
    const bool isAhead = Angle(entity.AITrans->Forward(), _targetPosition - entity.AITrans->Position()) < 45;
    entity.SpeedStatus = isAhead ? AIPlaneSpeedStatus::up : AIPlaneSpeedStatus::down;
  }
  return _targetPosition;
}
