#include "battle/units/batteries/CannonBatteryAction.h"

void CannonBatteryAction::BuildUnit(const DictionaryRef&, bool) { NotBuilt("CannonBatteryAction.BuildUnit"); }
