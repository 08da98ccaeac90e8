#include "battle/units/batteries/BatteryHierarchyKeeper.h"

namespace Tarn {

void BatteryHierarchyKeeper::Validate() {}
void BatteryHierarchyKeeper::DestroyUnit() { NotBuilt("BatteryHierarchyKeeper.DestroyUnit"); }

}  // namespace Tarn
