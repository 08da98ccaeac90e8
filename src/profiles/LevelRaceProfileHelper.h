#pragma once

enum class GameMode;

class LevelRaceProfileHelper {
 public:
  /// The level race that can be flown now; `NULL_` between them.
  static GameMode GetOpenLevelRaceMode();
};
