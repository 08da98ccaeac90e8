#pragma once
#include "battle/flow/GameMode.h"

/// The room of the battle that the player is in.
class GameRoomMgr {
 public:
  static inline ::GameMode GameMode = ::GameMode::SURVIVAL;
  /// The battle waits for it: its loading page has been filled.
  static inline bool LoadingScnenDisplyEnd = false;
  static void Reset();
};
