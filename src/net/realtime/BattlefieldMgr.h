#pragma once
#include "engine/type/Object.h"

class Unit;

/// Knows all that the room's server has said of the battle's units.
class BattlefieldMgr {
 public:
  static Ref<Unit> GetUnit(int hashCode);
  /// The unit is flown by another player whose messages still arrive.
  static bool IsPlayerThere(int hashCode);
};
