#pragma once
#include "net/realtime/sync/Unit.h"

class OffensiveUnitBridge;

/// A unit that fires.
class OffensiveUnit : public Unit {
 public:
  /// The same one as `Bridge`.
  Ref<::OffensiveUnitBridge> OffensiveUnitBridge;

  // What another client has told.
  void CannonFire(const DictionaryRef& content);
  void MissileFire(const DictionaryRef& content);
};
