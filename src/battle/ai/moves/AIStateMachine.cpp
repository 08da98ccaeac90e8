/*
 * Runs one pilot's behaviour frame by frame. machineExcute asks the reflexes in _globalStateList
 * first, and the current move or attack acts only when none of them takes the frame. Moves and
 * attacks end by calling back into this class, and each such change goes through ChangeState,
 * which pairs AIExit with AIEnter. A new move is picked from the move table, perhaps swapped for
 * its twin, and then fetched from _moveStateDic.
 */
#include "battle/ai/moves/AIStateMachine.h"

#include "battle/ai/AIUtilities.h"
#include "battle/ai/moves/AIEntity.h"
#include "battle/ai/moves/AIMoveStateParamCfgData.h"
#include "battle/ai/moves/attack/CannonFireState.h"
#include "battle/ai/moves/attack/MissileFireState.h"
#include "battle/ai/moves/attack/SearchTargetState.h"
#include "battle/ai/moves/patterns/AIMs_etc_cross.h"
#include "battle/ai/moves/patterns/AIMs_mid.h"
#include "battle/ai/moves/patterns/AIMs_near_circle.h"
#include "battle/ai/moves/patterns/AIMs_near_flee.h"
#include "battle/ai/moves/patterns/AIMs_near_spiral.h"
#include "battle/ai/moves/reflexes/AIAerobaticState.h"
#include "battle/ai/moves/reflexes/AdjustSpeedState.h"
#include "battle/ai/moves/reflexes/AvoidObstacleState.h"
#include "battle/ai/moves/reflexes/AvoidOutRangeState.h"
#include "battle/ai/moves/reflexes/AvoidTerrianByHeightState.h"
#include "battle/ai/moves/reflexes/FireDecoyState.h"
#include "battle/ai/moves/reflexes/InMovieState.h"
#include "battle/ai/moves/reflexes/TargetNullState.h"
#include "battle/ai/units/AIPlaneAction.h"
#include "battle/units/stats/PropertyCfg.h"
#include "config/CfgDataCollection.h"
#include "engine/object/Random.h"

// List order is priority: a reflex is asked only if those before it returned false.
AIStateMachine::AIStateMachine(AIEntity& ownerEntity)
    : _ownerEntity(ownerEntity),
      _globalStateList{New<InMovieState>(),       New<AvoidObstacleState>(), New<AvoidTerrianByHeightState>(),
                       New<AvoidOutRangeState>(), New<TargetNullState>(),    New<AIAerobaticState>()},
      _searchTargetState(New<SearchTargetState>()),
      _fireCannonState(New<CannonFireState>()),
      _fireMissileState(New<MissileFireState>()) {
  // The owner's PlaneAction must be set before the machine is built, since its AiID is read here.
  if (PropertyCfg::NeedFlameTraceStateNpc(ownerEntity.PlaneAction->AiID)) {
    _globalStateList.push_back(New<FireDecoyState>());
  }
  _globalStateList.push_back(New<AdjustSpeedState>());
  for (const auto& state : _globalStateList) state->AIEnter(ownerEntity);
}

void AIStateMachine::machineExcute() {
  for (const auto& state : _globalStateList) {
    if (state->AIExcute(_ownerEntity)) return;
  }
  // The local copy still refers to the state that began the frame, even if its AIExcute calls
  // ChangeState and replaces currentState.
  if (const auto state = currentState) state->AIExcute(_ownerEntity);
}
// The old state must exit before the new one enters, because both may be the same object. A move
// that follows itself would otherwise lose the SpeedScale that its AIEnter has just set.
void AIStateMachine::ChangeState(const Ref<State>& state) {
  if (currentState) currentState->AIExit(_ownerEntity);
  currentState = state;
  state->AIEnter(_ownerEntity);
}

// ---------------------------------------------------------------- moves

void AIStateMachine::SwitchState() {
  constexpr auto kCrossing = MovesFrom(AIMoveStateType::etc_leftCross, AIMoveStateType::etc_rightCross);
  SwitchState(AIUtilities::IsFaceTarget(_ownerEntity) ? 0 : kCrossing);
}
// `ignored` limits only the choice from the table. ChangeMoveToState may still swap the result for
// its twin, so a move that was left out can come up after all.
void AIStateMachine::SwitchState(AIMoveStateTypes ignored) {
  const glm::vec3 place = _ownerEntity.AITrans->Position();
  const auto& target = _ownerEntity.AttackTarget;
  const int area = target ? AIUtilities::CalcRelativeArea(target, place) : 0;
  const auto* move = CfgDataCollection::Get<AIMoveStateParamCfgData>()->GetParamWithout(
      ignored, _ownerEntity.intelligent, _ownerEntity.SqrDistanceToTarget(), area, place.y);
  // The table may have no fitting move; this fallback makes sure that some move always begins.
  ChangeMoveToState(move ? move->msType : AIMoveStateType::far_rightHorizIn);
}

void AIStateMachine::ChangeMoveToState(AIMoveStateType moveStateType) {
  const AIMoveStateType type = ModifyStateType(moveStateType);
  // The first use of a type leaves an empty entry here, which is filled below. Later uses get the
  // same object back with its old fields, so AIEnter has to reset them.
  auto& move = _moveStateDic[type];
  if (!move) move = CreateMoveState(type);
  ChangeState(move);
}
Ref<AIMoveStateBeta> AIStateMachine::CurrentMove() const { return currentState.As<AIMoveStateBeta>(); }

AIMoveStateType AIStateMachine::ModifyStateType(AIMoveStateType originStateType) const {
  const auto& moves = CfgDataCollection::Get<AIMoveStateParamCfgData>();
  const auto& target = _ownerEntity.AttackTarget;
  const auto* move = target ? moves->GetParam(originStateType) : nullptr;
  if (!move || !move->keepTrend || move->symStateType == AIMoveStateType::unknown) return originStateType;
  // Side 2 means that the nose points towards the target's right, side 1 towards its left or
  // exactly along its way.
  const int side = glm::dot(_ownerEntity.AITrans->Forward(), target->Right()) > 0 ? 2 : 1;
  const bool keeps = Random::Range(0.f, 1.f) < moves->GetAiKeepDirProb(_ownerEntity.intelligent);
  // With side 2 and keeps true, a move with dirFlag 2 stays and one with dirFlag 1 becomes its
  // twin. With keeps false it is the other way round.
  return (move->dirFlag == side) == keeps ? move->msType : move->symStateType;
}

Ref<AIMoveStateBeta> AIStateMachine::CreateMoveState(AIMoveStateType moveStateType) {
  switch (moveStateType) {
    case AIMoveStateType::near_leftCircle:
    case AIMoveStateType::near_rightCircle:
      return New<AIMs_near_circle>(moveStateType);
    case AIMoveStateType::near_leftSpiral:
    case AIMoveStateType::near_rightSpiral:
      return New<AIMs_near_spiral>(moveStateType);
    case AIMoveStateType::near_leftFlee:
    case AIMoveStateType::near_rightFlee:
      return New<AIMs_near_flee>(moveStateType);
    case AIMoveStateType::etc_leftCross:
    case AIMoveStateType::etc_rightCross:
      return New<AIMs_etc_cross>(moveStateType);
    default:
      // This relies on the order of the enum: a type from mid_leftHoriz on without a case of its
      // own becomes an AIMs_mid.
      if (moveStateType >= AIMoveStateType::mid_leftHoriz) return New<AIMs_mid>(moveStateType);
      return New<AIMoveStateBeta>(moveStateType);
  }
}

// ---------------------------------------------------------------- attacks

void AIStateMachine::EnterSearchTargetState() { ChangeState(_searchTargetState); }
void AIStateMachine::EnterFireCannonState() { ChangeState(_fireCannonState); }
void AIStateMachine::EnterFireMissileState() { ChangeState(_fireMissileState); }
