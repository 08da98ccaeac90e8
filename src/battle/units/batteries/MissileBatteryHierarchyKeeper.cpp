/*
 * Names the missile battery's model and passes reloads on to it. Where there is no model, or no
 * missile keeper on it, nothing happens.
 */
#include "battle/units/batteries/MissileBatteryHierarchyKeeper.h"

#include "battle/units/batteries/MissileBatteryModelHierarchyKeeper.h"

namespace Tarn {

std::string MissileBatteryHierarchyKeeper::ModelName() const { return "BatteryModel_Missile"; }
Ref<MissileBatteryModelHierarchyKeeper> MissileBatteryHierarchyKeeper::ModelKeeper() const {
  return ModelObj ? ModelObj->Get<MissileBatteryModelHierarchyKeeper>() : nullptr;
}

void MissileBatteryHierarchyKeeper::BuildUnit(const DictionaryRef& parameters, bool revive) {
  BatteryHierarchyKeeper::BuildUnit(parameters, revive);
  // The base must have made the model first; then a battery that returns shows its missile at
  // once.
  if (const auto keeper = ModelKeeper()) keeper->Reset();
}
void MissileBatteryHierarchyKeeper::ReloadMissileModel(float delay) {
  if (const auto keeper = ModelKeeper()) keeper->ReloadMissileModel(delay);
}

}  // namespace Tarn
