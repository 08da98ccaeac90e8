#pragma once
#include "battle/units/batteries/BatteryHierarchyKeeper.h"

namespace Tarn {

class CannonBatteryHierarchyKeeper : public BatteryHierarchyKeeper {
 public:
  void BuildUnit(const DictionaryRef& parameters, bool revive) override;
};

}  // namespace Tarn
