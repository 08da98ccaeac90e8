#pragma once
#include "battle/units/batteries/BatteryActionBase.h"

class CannonBatteryAction : public BatteryActionBase {
 public:
  void BuildUnit(const DictionaryRef& parameters, bool revive) override;
};
