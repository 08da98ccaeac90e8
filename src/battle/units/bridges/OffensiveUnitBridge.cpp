/*
 * Passes cannon and missile shots on to the unit's manager, or drops them without one.
 */
#include "battle/units/bridges/OffensiveUnitBridge.h"

#include "battle/units/UnitManager.h"

void OffensiveUnitBridge::CannonFire(const DictionaryRef& parameters) {
  if (UnitManager) UnitManager->CannonFire(parameters);
}
void OffensiveUnitBridge::MissileFire(const DictionaryRef& parameters) {
  if (UnitManager) UnitManager->MissileFire(parameters);
}
