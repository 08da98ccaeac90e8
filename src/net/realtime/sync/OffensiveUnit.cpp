/*
 * Hands shots reported by other clients to the bridge; while there is none, they are dropped.
 */
#include "net/realtime/sync/OffensiveUnit.h"

#include "battle/units/bridges/OffensiveUnitBridge.h"

void OffensiveUnit::CannonFire(const DictionaryRef& content) {
  if (OffensiveUnitBridge) OffensiveUnitBridge->CannonFire(content);
}
void OffensiveUnit::MissileFire(const DictionaryRef& content) {
  if (OffensiveUnitBridge) OffensiveUnitBridge->MissileFire(content);
}
