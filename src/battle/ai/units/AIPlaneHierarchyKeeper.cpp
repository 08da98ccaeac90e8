#include "battle/ai/units/AIPlaneHierarchyKeeper.h"

void AIPlaneHierarchyKeeper::Validate() {}
void AIPlaneHierarchyKeeper::BuildUnit(const DictionaryRef&, bool) { NotBuilt("AIPlaneHierarchyKeeper.BuildUnit"); }
void AIPlaneHierarchyKeeper::DestroyUnit() { NotBuilt("AIPlaneHierarchyKeeper.DestroyUnit"); }
void AIPlaneHierarchyKeeper::SetUp(int, int, int, const Ref<::PlanePrefabHierarchyKeeper>&) {
  NotBuilt("AIPlaneHierarchyKeeper.SetUp");
}
void AIPlaneHierarchyKeeper::SetAutoPilot(bool) { NotBuilt("AIPlaneHierarchyKeeper.SetAutoPilot"); }
