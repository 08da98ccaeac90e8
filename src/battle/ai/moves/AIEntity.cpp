/*
 * Gathers a pilot's skills from three sources: his row of action parameters, the attributes of his
 * plane and the plane's own properties. After that his state machine makes the decisions, driven
 * once a frame through `ExecuteMachine`.
 */
#include "battle/ai/moves/AIEntity.h"

#include "battle/ai/AIPlaneAttrCfgData.h"
#include "battle/ai/moves/AIActionParaCfgData.h"
#include "battle/ai/moves/AIStateMachine.h"
#include "battle/ai/units/AIPlaneAction.h"
#include "battle/units/PlaneProperty.h"
#include "battle/units/UnitHierarchyKeeper.h"
#include "battle/units/UnitManager.h"
#include "battle/units/stats/PropertyCfg.h"
#include "config/CfgDataCollection.h"
#include "engine/object/Random.h"

// `sm` is the first member, so the machine is built before the fields below it have their values;
// its constructor must not read them.
AIEntity::AIEntity(const Ref<AIPlaneAction>& planeAction)
    : IAIPlaneEntity(planeAction), sm(New<AIStateMachine>(*this)) {
  SetIntelligent(planeAction->AiID);
  searchRotateSpeed = planeAction->PlaneProperty->RotateSpeed;
  otherRotateSpeed = searchRotateSpeed - 10;
  // Without attributes the defaults stay: a lock range of 2000, kept as its square 4,000,000, and
  // 30 degrees.
  if (const auto attr = CfgDataCollection::Get<AIPlaneAttrCfgData>()->GetAIPlaneAttr(planeAction->AiID)) {
    const float range = attr->GetAttrValueOrDefault(ParameterType::missileLockRange);
    sqrLockDistance = range * range;
    canSeeAngle = attr->GetAttrValueOrDefault(ParameterType::reactionAngle);
  }
  // Comes last, when the skills are set.
  sm->SwitchState();
}

void AIEntity::SetIntelligent(int aiId) {
  const AIActionPara& pilot = CfgDataCollection::Get<AIActionParaCfgData>()->GetAIActionPara(aiId);
  intelligent = pilot.actionLev;
  searchTime = pilot.searchDuration;
  // An empty list leaves the default of 30 seconds.
  if (const auto& pauses = pilot.searchInterval; !pauses.empty()) {
    canSearchTime = pauses[Random::Range(0, static_cast<int>(pauses.size()))];
  }
  fireProb = pilot.fireProb;
  aerobaticReactDelay = pilot.reactDelay;
  enterAerobaticProb = pilot.enterSpecialProb;
  isRobotAI = !PropertyCfg::IsOrdinaryNpcPlane(aiId);
  if (isRobotAI) fireMissileInterval = 3;
}

void AIEntity::SetTarget(const Ref<UnitManager>& target) {
  // Both fields change together, and null clears both.
  targetUnitManager = target;
  AttackTarget = target ? target->Keeper->Root : nullptr;
}

void AIEntity::ExecuteMachine() { sm->machineExcute(); }
