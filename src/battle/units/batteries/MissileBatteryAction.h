#pragma once
#include "battle/units/batteries/BatteryActionBase.h"

class MissileBatteryAction : public BatteryActionBase {
 public:
  void BuildUnit(const DictionaryRef& parameters, bool revive) override;
};
