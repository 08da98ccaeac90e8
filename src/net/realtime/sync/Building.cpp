/*
 * Creates an NPC building from UnitData and wraps it in a plain UnitBridge, or returns null when
 * there is none.
 */
#include "net/realtime/sync/Building.h"

#include "battle/units/GameObjectCreator.h"
#include "battle/units/UnitHierarchyKeeper.h"
#include "battle/units/batteries/NpcBuildingHierarchyKeeper.h"
#include "battle/units/bridges/UnitBridge.h"

Ref<UnitBridge> Building::Build() {
  const auto keeper = GameObjectCreator::CreateNpcBuilding(UnitData);
  return keeper ? New<UnitBridge>(this, keeper) : nullptr;
}
