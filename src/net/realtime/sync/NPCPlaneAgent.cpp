/*
 * Creates an NPC plane and its bridge, which it stores under both the plane and the offensive
 * member; without a plane it returns null.
 */
#include "net/realtime/sync/NPCPlaneAgent.h"

#include "battle/ai/units/AIPlaneHierarchyKeeper.h"
#include "battle/units/GameObjectCreator.h"
#include "battle/units/bridges/PlaneBridge.h"
#include "net/realtime/CloudMsgKey.h"

Ref<UnitBridge> NPCPlaneAgent::Build() {
  // Must come before the creation, which is given this same UnitData.
  UnitData->Set(CloudMsgKey::UnitFlag, 0);  // it leads nobody: see `UnitManager::IsBoss`
  const auto plane = GameObjectCreator::CreateNpcPlane(UnitData);
  if (!plane) return nullptr;
  OffensiveUnitBridge = PlaneBridge = New<::PlaneBridge>(this, plane);
  return PlaneBridge;
}
