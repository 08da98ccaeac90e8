#include "battle/units/UnitHierarchyKeeper.h"

namespace Tarn {

Ref<SceneObject> UnitHierarchyKeeper::RootObj() const { return NotBuilt("UnitHierarchyKeeper.RootObj"); }
void UnitHierarchyKeeper::Validate() {}
void UnitHierarchyKeeper::BuildUnit(const DictionaryRef&, bool) { NotBuilt("UnitHierarchyKeeper.BuildUnit"); }
void UnitHierarchyKeeper::DestroyUnit() { NotBuilt("UnitHierarchyKeeper.DestroyUnit"); }
void UnitHierarchyKeeper::ResetUnit() { NotBuilt("UnitHierarchyKeeper.ResetUnit"); }
void UnitHierarchyKeeper::DestroyOrHideObject() { NotBuilt("UnitHierarchyKeeper.DestroyOrHideObject"); }

}  // namespace Tarn
