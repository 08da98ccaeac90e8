#include "battle/units/batteries/MissileBatteryAction.h"

void MissileBatteryAction::BuildUnit(const DictionaryRef&, bool) { NotBuilt("MissileBatteryAction.BuildUnit"); }
