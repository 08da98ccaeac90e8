#pragma once
#include "battle/units/bridges/UnitBridge.h"

/// Has the unit fire what another client has told.
class OffensiveUnitBridge : public UnitBridge {
 public:
  using UnitBridge::UnitBridge;

  void CannonFire(const DictionaryRef& parameters);
  void MissileFire(const DictionaryRef& parameters);
};
