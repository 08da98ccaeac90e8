#pragma once
#include "battle/flow/GameMode.h"

/// What kind of mode a mode is.
class GameModeHelper {
 public:
  static bool IsOnlineMode(GameMode gameMode);
  static bool IsBaseDefenseBattle(GameMode gameMode);
};
