#include "battle/units/batteries/BatteryActionBase.h"

void BatteryActionBase::InitUnitAction(const Ref<::UnitManager>&, const DictionaryRef&) {
  NotBuilt("BatteryActionBase.InitUnitAction");
}
