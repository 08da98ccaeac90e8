#pragma once
#include "battle/flow/status/BattleStatus.h"

/// Keeps the record of the present battle.
class BattleStatusMgr {
 public:
  /// None in the tutorial, and online until the battle is over.
  static Ref<::BattleStatus> BattleStatus;
};
