#pragma once
#include "battle/units/UnitHierarchyKeeper.h"

class BuildingEffect;

namespace Tarn {

/// A base's tower, radar or chimney: the landscape shows it, this holds what shots hit.
class NpcBuildingHierarchyKeeper : public UnitHierarchyKeeper {
 public:
  Ref<SceneObject> ModelObject;  // none before it is built

  void BuildUnit(const DictionaryRef& parameters, bool revive) override;
  void DestroyUnit() override;

 private:
  static Ref<BuildingEffect> FindBuildingEffect(int positionId);

  Ref<BuildingEffect> buildingEffect;
};

}  // namespace Tarn
