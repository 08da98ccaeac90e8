#pragma once
#include "battle/units/UnitHierarchyKeeper.h"

namespace Tarn {

/// A base's tower, radar or chimney: the landscape shows it, this holds what bullets hit.
class NpcBuildingHierarchyKeeper : public UnitHierarchyKeeper {
 public:
  Ref<SceneObject> ModelObject;

  void BuildUnit(const DictionaryRef& parameters, bool revive) override;
  void DestroyUnit() override;
};

}  // namespace Tarn
