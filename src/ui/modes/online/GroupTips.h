#pragma once
#include <cstdint>

#include "server/player/GameFuncMgr.h"

/// Why the player can't have that, as a tip.
class GroupTips {
 public:
  static void TellLock(ModeLock reason);
  /// Of a group that he wanted to join: see `GroupResultCode`. What he can't help is not told.
  static void TellJoinFailure(uint8_t code);
};
