/*
 * Runs a state that is flown for a random time. `Enter` draws the time from the config, stores the
 * place where the state fits and lets the derived class prepare itself in `Begin`. Then `Excute`
 * either ends the state and has the state machine choose again, or steers to the derived class's
 * `AimPoint`.
 */
#include "battle/ai/states/behaviour/AIPlaneState_CfgState.h"

#include "battle/ai/AIUtilities.h"
#include "battle/ai/states/AIPlaneEntity.h"
#include "battle/ai/states/AIPlaneStateMachine.h"
#include "battle/ai/states/AIStateArgCfgData.h"
#include "config/CfgDataCollection.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"
#include "engine/object/Random.h"

static AIStateFixedParam FixedParam(AIPlaneStateType type) {
  // These two have fixed values, 1 to 2 seconds at regular speed, and need no row in the table.
  if (type == AIPlaneStateType::Init || type == AIPlaneStateType::FallBack) return {.maxDuration = 2};
  const auto& known = CfgDataCollection::Get<AIStateArgCfgData>()->aiStateFixedParam;
  if (const auto found = known.find(type); found != known.end()) return found->second;
  Log::Error("数据错误! 没有为状态 " + EnumName(type) + ", 配置固定参数, 请检查数据!");
  // The defaults: regular speed for exactly one second.
  return {};
}

void AIPlaneState_CfgState::SetDataOnEnter() {
  const AIStateFixedParam param = FixedParam(StateType);
  SpeedStatus = param.speedStatus;
  enterStateTime = _lastCheckTime = Clock::Game();
  exitTime = enterStateTime + Random::Range(param.minDuration, param.maxDuration);
}

void AIPlaneState_CfgState::Enter(AIPlaneEntity& entity) {
  SetDataOnEnter();
  _place = entity.MajorStateMachine->StatePicker.GetStateEnterCond(StateType);
  // Comes last, so that `Begin` finds the times and the place already set.
  Begin(entity);
}

bool AIPlaneState_CfgState::Excute(AIPlaneEntity& entity) {
  const double now = Clock::Game();
  // The lost target is tested ahead of `StillFits`, which uses the target untested.
  bool isOver = now > exitTime || ((_watches & TargetLost) && !entity.HasTarget()) || IsOver(entity);
  if (!isOver && (_watches & TargetLost) && now - _lastCheckTime > _checkInterval) {
    _lastCheckTime = now;
    isOver = !StillFits(entity);
  }
  if (isOver) {
    entity.MajorStateMachine->ReselectState();
    // Leaves before `AimPoint`, which may need the target that has just been lost.
    return false;
  }
  const glm::vec3 aim = AimPoint(entity);  // first, as it may change the plane's speed, on which `RotateSpeed` depends
  AIUtilities::RotateTowardPosition(entity, aim, entity.RotateSpeed());
  return true;
}

bool AIPlaneState_CfgState::IsOver(const AIPlaneEntity&) const { return false; }

bool AIPlaneState_CfgState::StillFits(const AIPlaneEntity& entity) const {
  const float distance = glm::length(WayToTarget(entity));
  if ((_watches & Distance) && (distance < _place.MinDistance || distance > _place.MaxDistance)) return false;
  const auto& target = entity.AttackTarget;
  if ((_watches & TargetArea) &&
      !AIUtilities::IsInArea(AIUtilities::CalcRelativeArea(entity.AITrans, target->Position()), _place.AreaMask_B)) {
    return false;
  }
  // The two areas look in opposite directions: `AreaMask_B` is for the target seen by the pilot,
  // `AreaMask_A` for the pilot seen by the target.
  return !(_watches & OwnArea) ||
         AIUtilities::IsInArea(AIUtilities::CalcRelativeArea(target, entity.AITrans->Position()), _place.AreaMask_A);
}

glm::vec3 AIPlaneState_CfgState::FarPoint(const AIPlaneEntity& entity, glm::vec3 direction, glm::vec2 turned) {
  constexpr float kFar = 9000;
  // Turns about y first, then about x. Scaling to length 1 makes the distance 9000 however long
  // `direction` is.
  return entity.AITrans->Position() + Normal(Euler(turned.x, 0, 0) * (Euler(0, turned.y, 0) * direction)) * kFar;
}
glm::vec3 AIPlaneState_CfgState::WayToTarget(const AIPlaneEntity& entity) {
  return entity.AttackTarget->Position() - entity.AITrans->Position();
}
