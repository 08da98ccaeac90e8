#pragma once
#include "battle/flow/GameMode.h"

/// What kind of mode a mode is.
class GameModeHelper {
 public:
  static bool IsOnlineMode(GameMode gameMode);
  static bool IsBaseDefenseBattle(GameMode gameMode);

  // In seconds, where the design tables say nothing; 0 offline.
  static int GetGameTime(GameMode gameMode);
  static int GetGameOverTime(GameMode gameMode);
};
