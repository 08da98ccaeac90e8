#pragma once
#include "config/modes/GameMode.h"

/// What kind of mode a mode is.
class GameModeHelper {
 public:
  static bool IsOnlineMode(GameMode gameMode);
  static bool IsBaseDefenseBattle(GameMode gameMode);
  static bool IsCareerMode(GameMode gameMode);
  /// Teams against each other.
  static bool IsPVPMode(GameMode gameMode);
  /// The other battles with tasks.
  static bool IsActMode(GameMode gameMode);
  /// Nothing is won there.
  static bool IsFreeMode(GameMode gameMode);

  // In seconds, where the design tables say nothing; 0 offline.
  static int GetGameTime(GameMode gameMode);
  static int GetGameOverTime(GameMode gameMode);
};
