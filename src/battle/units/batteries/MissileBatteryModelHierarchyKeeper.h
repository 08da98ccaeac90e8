#pragma once
#include "battle/units/batteries/BatteryModelHierarchyKeeper.h"

/// The model of a missile battery, which also shows the missile that is loaded.
class MissileBatteryModelHierarchyKeeper : public BatteryModelHierarchyKeeper {
 public:
  Ref<SceneObject> missileModel;
  void Validate() override;

  void Reset();
  /// The launcher is empty for so many seconds.
  void ReloadMissileModel(float delay);
  void ShowMissileModel();
};
