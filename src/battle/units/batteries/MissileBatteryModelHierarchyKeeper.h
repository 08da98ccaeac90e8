#pragma once
#include "battle/units/batteries/BatteryModelHierarchyKeeper.h"

/// It also shows the missile that is loaded.
class MissileBatteryModelHierarchyKeeper : public BatteryModelHierarchyKeeper {
 public:
  Ref<SceneObject> missileModel;
  void Validate() override;

  void Reset();
  /// The launcher is empty for so many seconds.
  void ReloadMissileModel(float delay);
  void ShowMissileModel();
};
