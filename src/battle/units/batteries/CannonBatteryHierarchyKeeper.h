/*
 * Differs from other battery keepers only in the model it names.
 */
#pragma once
#include "battle/units/batteries/BatteryHierarchyKeeper.h"

namespace Tarn {

class CannonBatteryHierarchyKeeper : public BatteryHierarchyKeeper {
 protected:
  std::string ModelName() const override;
};

}  // namespace Tarn
