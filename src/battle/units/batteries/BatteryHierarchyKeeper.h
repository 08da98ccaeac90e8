#pragma once
#include "battle/units/UnitHierarchyKeeper.h"

class VirtualBarrel;

namespace Tarn {

/// What is seen of a battery. On a warship it is part of the ship.
class BatteryHierarchyKeeper : public UnitHierarchyKeeper {
 public:
  Ref<::VirtualBarrel> VirtualBarrel;
  Ref<SceneObject> ModelObj;

  void Validate() override;
  void DestroyUnit() override;
};

}  // namespace Tarn
