#pragma once
#include "battle/units/planes/PlaneHierarchyKeeper.h"

class AIControl;

/// The keeper of every plane but the player's.
class AIPlaneHierarchyKeeper : public Tarn::PlaneHierarchyKeeper {
 public:
  Ref<AIControl> Control;

  void Validate() override;
  void BuildUnit(const DictionaryRef& parameters, bool revive) override;
  void DestroyUnit() override;
  void SetUp(int planeId, int missileId, int missileGrId, const Ref<::PlanePrefabHierarchyKeeper>& keeper);
  /// Its trails show it.
  void SetAutoPilot(bool isAutoPilot);
};
