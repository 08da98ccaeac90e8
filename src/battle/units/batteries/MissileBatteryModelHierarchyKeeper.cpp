/*
 * Shows the loaded missile on the launcher and hides it during a reload.
 */
#include "battle/units/batteries/MissileBatteryModelHierarchyKeeper.h"

void MissileBatteryModelHierarchyKeeper::Validate() {
  BatteryModelHierarchyKeeper::Validate();
  missileModel = Owner().Find("Horizontal/Vertical/Missile");
}

void MissileBatteryModelHierarchyKeeper::Reset() {
  // A reload pending from before the rebuild is dropped, as the missile is shown right away.
  CancelCalls();
  ShowMissileModel();
}
void MissileBatteryModelHierarchyKeeper::ReloadMissileModel(float delay) {
  if (missileModel) missileModel->SetActive(false);
  CallLater(&MissileBatteryModelHierarchyKeeper::ShowMissileModel, delay);
}
void MissileBatteryModelHierarchyKeeper::ShowMissileModel() {
  if (missileModel) missileModel->SetActive(true);
}
