#include "battle/units/bridges/PlaneBridge.h"

#include "battle/ai/units/AIPlaneHierarchyKeeper.h"

PlaneBridge::PlaneBridge(const Ref<Unit>& planeAgent, const Ref<Tarn::UnitHierarchyKeeper>& keeper)
    : OffensiveUnitBridge(planeAgent, keeper), _planeHierarchyKeeper(keeper.As<AIPlaneHierarchyKeeper>()) {}

void PlaneBridge::DecoyFire(const DictionaryRef&) { NotBuilt("PlaneBridge.DecoyFire"); }
void PlaneBridge::ReleaseColorSmoke(const DictionaryRef&) { NotBuilt("PlaneBridge.ReleaseColorSmoke"); }
void PlaneBridge::SetAutoPilot(bool) { NotBuilt("PlaneBridge.SetAutoPilot"); }
bool PlaneBridge::IsAerobatic() { return NotBuilt("PlaneBridge.IsAerobatic"); }
bool PlaneBridge::IsSpeedUp() { return NotBuilt("PlaneBridge.IsSpeedUp"); }
bool PlaneBridge::IsAutoPilot() { return NotBuilt("PlaneBridge.IsAutoPilot"); }
bool PlaneBridge::IsEnterAnim() { return NotBuilt("PlaneBridge.IsEnterAnim"); }
