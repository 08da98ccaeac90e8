/*
 * Sets a pilot up from the configuration tables and answers what his states ask: who is an enemy,
 * how much a unit attracts him, how fast he turns and what is blocked. The constructor reads the
 * tables before it starts the state machine, whose states then come from the cache here. The
 * target and the trigger blocks live in the entity, so that separate states can share them. Damage
 * is handed on to the state that searches for targets.
 */
#include "battle/ai/states/AIPlaneEntity.h"

#include <algorithm>

#include "battle/ai/AILocationWeightCfgData.h"
#include "battle/ai/AIPlaneAttrCfgData.h"
#include "battle/ai/AIUtilities.h"
#include "battle/ai/states/AIPlaneSearchTarget_Default.h"
#include "battle/ai/states/AIPlaneStateMachine.h"
#include "battle/ai/states/CreateState.h"
#include "battle/ai/units/AIPlaneAction.h"
#include "battle/flow/BattleContext.h"
#include "battle/flow/BattleFlagMgr.h"
#include "battle/units/PlaneProperty.h"
#include "battle/units/UnitHierarchyKeeper.h"
#include "battle/units/UnitManager.h"
#include "config/CfgDataCollection.h"
#include "config/modes/GameMode.h"
#include "config/modes/GameModeHelper.h"
#include "config/settings/PlaneCommonAttrCfgData.h"
#include "engine/object/Clock.h"
#include "net/realtime/BattlefieldMgr.h"
#include "net/realtime/sync/PlayerAgent.h"

AIPlaneEntity::AIPlaneEntity(const Ref<AIPlaneAction>& planeAction) : IAIPlaneEntity(planeAction) {
  const int aiId = planeAction->AiID;
  SetIntelligent(aiId);
  // Without attributes for this id, the lock range and the angle stay 0.
  if (const auto attr = CfgDataCollection::Get<AIPlaneAttrCfgData>()->GetAIPlaneAttr(aiId)) {
    const float range = attr->GetAttrValueOrDefault(ParameterType::missileLockRange);
    SqrLockDistance = range * range;
    CanSeeAngle = attr->GetAttrValueOrDefault(ParameterType::reactionAngle);
  }
  const auto& common = CfgDataCollection::Get<PlaneCommonAttrCfgData>();
  // The table value is inverted: 0.25 gives an interval of 4.
  FireMissileInterval = 1 / common->ReloadMissileTime;
  FireCannonInterval = common->CannonOverheatThreshold;
  // Stored before InitStateMachine, so that states entered there can already reach the machine
  // through the entity.
  MajorStateMachine = New<AIPlaneStateMachine>(*this);
  MajorStateMachine->InitStateMachine();
}

void AIPlaneEntity::SetIntelligent(int aiId) {
  if (const auto* pilot = CfgDataCollection::Get<AiBehaviourParamCfgData>()->GetAIBehaviourParam(aiId)) {
    BehaviourParam = *pilot;
  }
  // The grade depends on the behaviourLevel just copied, so this lookup comes second. An id
  // without a row leaves the former values in place.
  if (const auto* grade =
          CfgDataCollection::Get<AiGradeParamCfgData>()->GetAiGradeParam(BehaviourParam.behaviourLevel)) {
    GradeParam = *grade;
  }
}

const Ref<IAIPlaneState>& AIPlaneEntity::InstanceState(AIPlaneStateType type) {
  // The states outlive their exit, so their fields keep their values until they are entered again.
  // References into the map stay valid when other states are added.
  auto& state = _stateCache[type];
  if (!state) state = CreateState(type);
  return state;
}
void AIPlaneEntity::ExecuteMachine() { MajorStateMachine->ExcuteMachine(); }
void AIPlaneEntity::OnApplyDamage(int sufferHashCode, int attackerHashCode) {
  // Any other kind of search state ignores the hit.
  if (const auto search = MajorStateMachine->SearchTargetStateMachine->CurrentState.As<AIPlaneSearchTarget_Default>()) {
    search->OnApplyDamage(*this, sufferHashCode, attackerHashCode);
  }
}

float AIPlaneEntity::RotateSpeed() const {
  const float usual = PlaneAction->PlaneProperty->RotateSpeed;
  // With a usual speed of 30, a slowed plane gets (30 + 10) * 1.414, about 56.6.
  return SpeedStatus == AIPlaneSpeedStatus::down ? (usual + 10) * 1.414f : usual;
}
AIAerobaticType AIPlaneEntity::AerobaticType() const {
  // The machine does not exist yet while the constructor runs; until then there is no manoeuvre.
  return MajorStateMachine ? MajorStateMachine->Aerobatic.Type : AIAerobaticType::none;
}

bool AIPlaneEntity::IsBlockTrigger(AIPlaneTriggerType type) const {
  const auto until = _blockTriggers.find(type);
  // Entries are not erased: one whose time has passed simply no longer blocks.
  return until != _blockTriggers.end() && Clock::Game() < until->second;
}
void AIPlaneEntity::SetBlockTrigger(AIPlaneTriggerType type, float sustain) {
  _blockTriggers[type] = sustain > 0 ? Clock::Game() + sustain : 0;
}

// ---------------------------------------------------------------- the pilot's target

void AIPlaneEntity::SetAttackTarget(const Ref<UnitManager>& target) {
  // The unit and its root change together, so null clears both.
  AttackTargetUnit = target;
  AttackTarget = target ? target->Keeper->Root : nullptr;
}
bool AIPlaneEntity::HasTarget() const { return AttackTargetUnit && AttackTargetUnit->IsAlive() && AttackTarget; }
bool AIPlaneEntity::IsEnemy(const Ref<UnitManager>& targetUnit) const {
  const auto& own = PlaneAction->UnitManager;
  // The null test comes first, so callers may pass a unit that was not found.
  return targetUnit && targetUnit != own && targetUnit->IsAlive() &&
         BattleContext::IsEnemyCampCur(own->Camp, targetUnit->Camp);
}

float AIPlaneEntity::CalcTargetWeight(const Ref<UnitManager>& targetUnit) const {
  constexpr float kCarriesFlag = 4;
  // The weight is a product, so a single factor of 0 makes a unit worthless. Whether it is an
  // enemy is not tested here.
  if (!targetUnit) return 0;
  const glm::vec3 place = targetUnit->Root()->Position();
  const int area = AIUtilities::CalcRelativeArea(AITrans, place);
  const float byPlace =
      CfgDataCollection::Get<AILocationWeightCfgData>()->GetCfgWeight(area, glm::distance(AITrans->Position(), place));
  const float byFlag = BattleFlagMgr::IsUnitCapturingFlag(targetUnit) ? kCarriesFlag : 1;
  // Weak targets attract more, up to three times. With 100 original HP of his own, a target with
  // 400 gives 1.25, one with 100 gives 2, and one with 50 or less gives 3. The tiny lower bound
  // prevents a division by zero.
  const float byHp = std::min(PlaneAction->OriginalHp() / std::max(targetUnit->Action->HP, 1e-5f) + 1, 3.f);
  return byPlace * byFlag * byHp * ModeFactor(*targetUnit);
}

/// In a melee the best players attract most; elsewhere the kind of target counts.
float AIPlaneEntity::ModeFactor(const UnitManager& target) const {
  const float byKind = target.UnitManType == Tarn::UnitManType::Npc ? GradeParam.attackAiWeight : 1;
  const float byPlayer = target.UnitManType == Tarn::UnitManType::Player ? GradeParam.attackPlayerWeight : 1;
  // Comes before the switch and always returns, so the weight for players plays no part where
  // bases are defended.
  if (GameModeHelper::IsBaseDefenseBattle(BattleContext::GameMode)) {
    if (target.UnitType == Tarn::UnitType::Building) return byKind * GradeParam.groudTargetWeightAdjsut * 5;
    return BattleContext::IsGroundUnit(target.UnitType) ? byKind * GradeParam.groudTargetWeightAdjsut : byKind;
  }
  switch (BattleContext::GameMode) {
    case GameMode::REALTIME_ACT_MELEE:
    case GameMode::Demo_AI_Melee4v4: {
      const auto agent = BattlefieldMgr::Exist() ? BattlefieldMgr::Inst()->GetPlayerAgent(target.HashCode) : nullptr;
      // Squared below: rank 1 gives 64, rank 2 gives 16 and rank 8 gives 1. A unit without an
      // agent counts as rank 1.
      const float lead = 8.f / static_cast<float>(std::max(agent ? agent->Rank : 1, 1));
      return byKind * byPlayer * lead * lead;
    }
    case GameMode::REALTIME_ACT_SC: {
      // The player weight is squared along with the health, unlike in a melee: at half health a
      // quarter remains.
      const float strength = byPlayer * target.Action->GetHpProgress();
      return byKind * strength * strength;
    }
    default:
      return byKind;
  }
}
