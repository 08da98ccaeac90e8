#include "battle/units/planes/PlanePrefabHierarchyKeeper.h"

void PlanePrefabHierarchyKeeper::SetUp(int, int, bool, bool, bool, bool) {
  NotBuilt("PlanePrefabHierarchyKeeper.SetUp");
}
void PlanePrefabHierarchyKeeper::SetMissile(int, const std::vector<Ref<SceneObject>>&) {
  NotBuilt("PlanePrefabHierarchyKeeper.SetMissile");
}
void PlanePrefabHierarchyKeeper::LoadMaterial() { NotBuilt("PlanePrefabHierarchyKeeper.LoadMaterial"); }
void PlanePrefabHierarchyKeeper::Validate() {}
void PlanePrefabHierarchyKeeper::Awake() {}
void PlanePrefabHierarchyKeeper::OnDestroy() {}
void PlanePrefabHierarchyKeeper::OnQuit() {}
bool PlanePrefabHierarchyKeeper::BindMounts() { return NotBuilt("PlanePrefabHierarchyKeeper.BindMounts"); }
