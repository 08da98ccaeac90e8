/*
 * Passes decoys, smoke and the autopilot switch on to a plane's manager or keeper. The questions
 * about its state are answered with false unless a subclass overrides them.
 */
#include "battle/units/bridges/PlaneBridge.h"

#include "battle/ai/units/AIPlaneHierarchyKeeper.h"
#include "battle/units/UnitManager.h"

// The cast gives none for a keeper that isn't an AI plane's, and SetAutoPilot then has no effect.
PlaneBridge::PlaneBridge(const Ref<Unit>& planeAgent, const Ref<Tarn::UnitHierarchyKeeper>& keeper)
    : OffensiveUnitBridge(planeAgent, keeper), _planeHierarchyKeeper(keeper.As<AIPlaneHierarchyKeeper>()) {}

void PlaneBridge::DecoyFire(const DictionaryRef& parameters) {
  if (UnitManager) UnitManager->DecoyFire(parameters);
}
void PlaneBridge::ReleaseColorSmoke(const DictionaryRef& parameters) {
  if (UnitManager) UnitManager->ReleaseColorSmoke(parameters);
}
void PlaneBridge::SetAutoPilot(bool isAutoPilot) {
  if (_planeHierarchyKeeper) _planeHierarchyKeeper->SetAutoPilot(isAutoPilot);
}

bool PlaneBridge::IsAerobatic() { return false; }
bool PlaneBridge::IsSpeedUp() { return false; }
bool PlaneBridge::IsAutoPilot() { return false; }
bool PlaneBridge::IsEnterAnim() { return false; }
