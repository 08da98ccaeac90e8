/*
 * Runs three checks on their own timers and, where one applies, moves the major state machine to a
 * flag state or to a new target. The carrier's check comes first and every two seconds, the other
 * two every five. `Excute` itself always returns false, whatever the checks have done.
 */
#include "battle/ai/states/reflexes/AIPlaneGlobalState_GlobalFlagTrigger.h"

#include "battle/ai/states/AIPlaneEntity.h"
#include "battle/ai/states/AIPlaneStateMachine.h"
#include "battle/ai/units/AIPlaneAction.h"
#include "battle/flow/BattleContext.h"
#include "battle/flow/BattleFlagMgr.h"
#include "battle/units/UnitManager.h"
#include "engine/object/Clock.h"
#include "engine/object/Random.h"

using enum AIPlaneStateType;

// A check that is due uses up its turn, whether or not it then changes anything.
static bool IsDue(double& next, double interval) {
  if (Clock::Game() <= next) return false;
  next = Clock::Game() + interval;
  return true;
}
// Staying out of a state that already runs keeps it from starting over at each check.
static bool EnterOther(AIPlaneEntity& entity, AIPlaneStateType type) {
  if (entity.MajorStateMachine->CurrentStateType() == type) return false;
  entity.MajorStateMachine->EnterState(type);
  return true;
}
static bool Dares() { return Random::Range(0.f, 1.f) < 0.8f; }

void AIPlaneGlobalState_GlobalFlagTrigger::Enter(AIPlaneEntity&) {
  _nextCarrierTime = Clock::Game() + 2;
  _nextEscortTime = _nextRecoveryTime = Clock::Game() + 5;
}
// The chain stops at the first check that changes something; the timers behind it don't move, so
// those checks stay due for the next call.
bool AIPlaneGlobalState_GlobalFlagTrigger::Excute(AIPlaneEntity& entity) {
  (IsDue(_nextCarrierTime, 2) && CheckCarrier(entity)) || (IsDue(_nextEscortTime, 5) && CheckEscort(entity)) ||
      (IsDue(_nextRecoveryTime, 5) && CheckRecovery(entity));
  return false;
}

// For a pilot who carries the enemy's flag, the state of his own flag decides: at the base he
// flies home, lying idle he fetches it first. Otherwise somebody has it, and that unit becomes his
// target.
bool AIPlaneGlobalState_GlobalFlagTrigger::CheckCarrier(AIPlaneEntity& entity) {
  const auto& own = entity.PlaneAction->UnitManager;
  const auto flag = BattleFlagMgr::GetBattleFlag(own->Camp);
  if (!flag || !BattleFlagMgr::IsUnitCapturingFlag(own)) return false;
  if (flag->flagStatus == BattleFlagStatus::AtTheBase) return EnterOther(entity, Flag_Holding);
  if (flag->flagStatus == BattleFlagStatus::Idle) return EnterOther(entity, Flag_Recapture);
  // He already hunts the carrier, so there is no need to reselect.
  if (entity.HasTarget() && entity.AttackTargetUnit->HashCode == flag->hashCode) return false;
  entity.SetAttackTarget(BattleContext::GetUnit(flag->hashCode));
  entity.MajorStateMachine->ReselectState();
  return true;
}
// The comparison of hash codes keeps the carrier from escorting himself. The draw comes last, so
// it is made only when there is somebody to protect.
bool AIPlaneGlobalState_GlobalFlagTrigger::CheckEscort(AIPlaneEntity& entity) {
  const auto& own = entity.PlaneAction->UnitManager;
  const auto flag = BattleFlagMgr::GetEnemyBattleFlag(own->Camp);
  return flag && flag->flagStatus == BattleFlagStatus::Moving && flag->hashCode != own->HashCode && Dares() &&
         EnterOther(entity, Flag_Protect);
}
bool AIPlaneGlobalState_GlobalFlagTrigger::CheckRecovery(AIPlaneEntity& entity) {
  const auto flag = BattleFlagMgr::GetBattleFlag(entity.PlaneAction->UnitManager->Camp);
  return flag && flag->flagStatus == BattleFlagStatus::Idle && Dares() && EnterOther(entity, Flag_Recapture);
}
