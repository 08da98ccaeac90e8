#pragma once
#include <string>

#include "battle/units/UnitHierarchyKeeper.h"

class VirtualBarrel;

namespace Tarn {

/// What is seen of a battery. On a warship it is part of the ship.
class BatteryHierarchyKeeper : public UnitHierarchyKeeper {
 public:
  Ref<::VirtualBarrel> VirtualBarrel;
  Ref<SceneObject> ModelObj;  // none before it is built

  void Validate() override;
  void BuildUnit(const DictionaryRef& parameters, bool revive) override;
  void DestroyUnit() override;

 protected:
  virtual std::string ModelName() const = 0;
};

}  // namespace Tarn
