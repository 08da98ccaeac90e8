#pragma once
#include <map>
#include <vector>

#include "engine/object/SceneObject.h"

class PlanePrefabHierarchyKeeper;

/// Hangs the missiles that the player has chosen below the wings of the plane on the stand.
class PlanePendantMgr : public Component {
 public:
  int CurrentPlaneId = 0;  // 0 until one is shown
  Ref<PlanePrefabHierarchyKeeper> Keeper;

  /// Hangs this missile in the place of others of its kind.
  void SetMissile(int weaponId);

  void Awake() override;

 private:
  using Pair = std::vector<Ref<SceneObject>>;  // left first

  // By weapon; each is made once, and looks as it does on the plane that it was made for.
  std::map<int, Pair> _missiles, _missileGrs;
};
