#pragma once
#include "battle/units/MirrorActionBase.h"

class VirtualBarrel;
namespace Tarn {
class BatteryHierarchyKeeper;
}

/// Defends a base or a warship against whoever comes near.
class BatteryActionBase : public MirrorActionBase {
 public:
  Ref<Tarn::BatteryHierarchyKeeper> BatteryHierarchyKeeper;
  Ref<::VirtualBarrel> VirtualBarrel;

  void InitUnitAction(const Ref<::UnitManager>& unitManager, const DictionaryRef& parameters) override;
};
