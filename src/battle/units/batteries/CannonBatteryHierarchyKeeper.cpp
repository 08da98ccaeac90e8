#include "battle/units/batteries/CannonBatteryHierarchyKeeper.h"

namespace Tarn {

void CannonBatteryHierarchyKeeper::BuildUnit(const DictionaryRef&, bool) {
  NotBuilt("CannonBatteryHierarchyKeeper.BuildUnit");
}

}  // namespace Tarn
