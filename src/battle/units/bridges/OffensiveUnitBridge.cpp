#include "battle/units/bridges/OffensiveUnitBridge.h"

void OffensiveUnitBridge::CannonFire(const DictionaryRef&) { NotBuilt("OffensiveUnitBridge.CannonFire"); }
void OffensiveUnitBridge::MissileFire(const DictionaryRef&) { NotBuilt("OffensiveUnitBridge.MissileFire"); }
