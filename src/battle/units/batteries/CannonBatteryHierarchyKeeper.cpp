/*
 * Names the model that a cannon battery loads when built.
 */
#include "battle/units/batteries/CannonBatteryHierarchyKeeper.h"

namespace Tarn {

std::string CannonBatteryHierarchyKeeper::ModelName() const { return "BatteryModel_Cannon"; }

}  // namespace Tarn
