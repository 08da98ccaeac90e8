/*
 * Flies a move as a fixed heading held for a drawn time, and gives the derived moves their common
 * parts. AIEnter sets speed, duration and heading; AIExcute then either starts a search or calls
 * Fly, which steers until the time is up and asks for the next move. Start time and heading are
 * kept in the entity, so whichever state is current overwrites them.
 */
#include "battle/ai/moves/patterns/AIMoveStateBeta.h"

#include "battle/ai/AIUtilities.h"
#include "battle/ai/moves/AIEntity.h"
#include "battle/ai/moves/AIMoveStateParamCfgData.h"
#include "battle/ai/moves/AIStateMachine.h"
#include "config/CfgDataCollection.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"
#include "engine/object/Random.h"

AIMoveStateBeta::AIMoveStateBeta(AIMoveStateType moveStateType)
    : MSType(moveStateType), _param(CfgDataCollection::Get<AIMoveStateParamCfgData>()->GetParam(moveStateType)) {}

bool AIMoveStateBeta::IsLeft() const {
  // This depends on the enum order, with the left-hand near moves up to near_leftFlee at its
  // start.
  return MSType <= AIMoveStateType::near_leftFlee || MSType == AIMoveStateType::etc_leftCross;
}

void AIMoveStateBeta::AIEnter(AIEntity& entity) {
  JudgeSpeedUp(entity);
  const auto& moves = CfgDataCollection::Get<AIMoveStateParamCfgData>();
  _sustainTime = GetRandomSustainTime() * moves->GetAiSustainScale(entity.intelligent);
  entity.lastEnterStateTime = Clock::Game();
  entity.lastRunAwayQuaternion = GetRotationByMoveStateType(entity);
}
bool AIMoveStateBeta::AIExcute(AIEntity& entity) {
  // lastEnterTime is set on leaving a search, so time spent firing counts too.
  if (entity.lastEnterTime + entity.canSearchTime < Clock::Game()) {
    entity.sm->EnterSearchTargetState();
  } else {
    Fly(entity);
  }
  return true;
}
void AIMoveStateBeta::AIExit(AIEntity&) { SpeedScale = 1; }

void AIMoveStateBeta::Fly(AIEntity& entity) {
  if (SecondsIn(entity) > _sustainTime) return entity.sm->SwitchState();
  Steer(entity);
}

void AIMoveStateBeta::JudgeSpeedUp(const AIEntity& entity) {
  SpeedScale = 1;
  if (!_param) return;
  const int level = entity.intelligent;
  const bool isLeaving = _param->trend == 1;
  // Level 3 gets the scale both near and at middle range, level 1 only at middle range, and level
  // 5 at neither.
  const bool fleesNear = _param->disFlag == 1 && level >= 2 && level <= 4;
  const bool fleesMid = _param->disFlag == 2 && level <= 4;
  if (MSType >= AIMoveStateType::etc_leftCross || (isLeaving && (fleesNear || fleesMid))) {
    SpeedScale = _param->speedScale;
  }
}
float AIMoveStateBeta::GetRandomSustainTime() const {
  // Without sustain times the move lasts 0 seconds, and Fly ends it as soon as the clock has moved
  // on.
  if (!_param || _param->sustains.empty()) return 0;
  return _param->sustains[Random::Range(0, static_cast<int>(_param->sustains.size()))];
}

glm::quat AIMoveStateBeta::GetRotationByMoveStateType(const AIEntity& entity) const {
  const auto& target = entity.AttackTarget;
  if (!_param || !target) return {1, 0, 0, 0};
  const glm::vec3 fromTarget = entity.AITrans->Position() - target->Position();
  // The turn is added either to the bearing from the target to the pilot or to the target's own
  // heading. If that is 90 and turn.y is 30, the move leads to 120.
  const float yaw = _param->rotFlag == 1 ? EulerOf(LookRotation(fromTarget)).y : target->Euler().y;
  const bool isBehind = _param->relFlag == 1 && AIUtilities::isBackOfTarget(entity);
  const glm::vec3 turn = isBehind ? _param->rotAtBak : _param->rotAtFwd;
  return Euler(turn.x, yaw + turn.y, 0);
}
int AIMoveStateBeta::DetectTargetArea(const AIEntity& entity) {
  return entity.AttackTarget ? AIUtilities::CalcRelativeArea(entity.AttackTarget, entity.AITrans->Position()) : 0;
}
double AIMoveStateBeta::SecondsIn(const AIEntity& entity) { return Clock::Game() - entity.lastEnterStateTime; }
void AIMoveStateBeta::Steer(AIEntity& entity) {
  AIUtilities::RotateTowardRotation(entity, entity.lastRunAwayQuaternion, entity.otherRotateSpeed);
}
