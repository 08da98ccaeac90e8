#include "battle/units/batteries/NpcBuildingHierarchyKeeper.h"

namespace Tarn {

void NpcBuildingHierarchyKeeper::BuildUnit(const DictionaryRef&, bool) {
  NotBuilt("NpcBuildingHierarchyKeeper.BuildUnit");
}
void NpcBuildingHierarchyKeeper::DestroyUnit() { NotBuilt("NpcBuildingHierarchyKeeper.DestroyUnit"); }

}  // namespace Tarn
