/*
 * Reads and sets the local angles of a battery's barrel and muzzle, with the barrel looked up from
 * the keeper at each call.
 */
#include "battle/units/bridges/BatteryBridge.h"

#include "battle/units/batteries/BatteryHierarchyKeeper.h"
#include "battle/units/batteries/VirtualBarrel.h"

Ref<VirtualBarrel> BatteryBridge::Barrel() const {
  const auto keeper = _keeper.As<Tarn::BatteryHierarchyKeeper>();
  // A keeper of another kind gives none, and SetRotation then does nothing.
  return keeper ? keeper->VirtualBarrel : nullptr;
}
glm::vec3 BatteryBridge::BarrelAngle() const { return Barrel()->barrelTrans->LocalEuler(); }
glm::vec3 BatteryBridge::MuzzleAngle() const { return Barrel()->muzzleTrans->LocalEuler(); }
void BatteryBridge::SetRotation(const glm::quat& barrelRotation, const glm::quat& muzzleRotation) {
  if (const auto barrel = Barrel()) barrel->SyncRotation(barrelRotation, muzzleRotation);
}
