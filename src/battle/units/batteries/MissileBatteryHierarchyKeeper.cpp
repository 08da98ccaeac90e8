#include "battle/units/batteries/MissileBatteryHierarchyKeeper.h"

namespace Tarn {

void MissileBatteryHierarchyKeeper::BuildUnit(const DictionaryRef&, bool) {
  NotBuilt("MissileBatteryHierarchyKeeper.BuildUnit");
}
void MissileBatteryHierarchyKeeper::ReloadMissileModel(float) {
  NotBuilt("MissileBatteryHierarchyKeeper.ReloadMissileModel");
}

}  // namespace Tarn
