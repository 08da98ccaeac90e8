#pragma once
#include "battle/units/batteries/BatteryHierarchyKeeper.h"

namespace Tarn {

class MissileBatteryHierarchyKeeper : public BatteryHierarchyKeeper {
 public:
  void BuildUnit(const DictionaryRef& parameters, bool revive) override;
  /// The launcher is empty for so many seconds.
  void ReloadMissileModel(float delay);
};

}  // namespace Tarn
