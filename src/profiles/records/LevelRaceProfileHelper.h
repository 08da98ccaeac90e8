#pragma once
#include "config/races/LevelRaceType.h"

enum class GameMode;

/// Asks both level races. Where one has to be open, the first one goes before the double-score race.
class LevelRaceProfileHelper {
 public:
  /// In the order of pages.
  static constexpr LevelRaceType AllTypesArr[] = {LevelRaceType::B, LevelRaceType::A, LevelRaceType::S,
                                                  LevelRaceType::X};

  /// The level race that can be flown now; `NULL_` between them.
  static GameMode GetOpenLevelRaceMode();
  /// Whether a race is open. `restTime` gets the seconds until it closes, or until the next one opens.
  static bool CalcOpenTimeOffset(int& restTime);
  /// The progress in the race that is open; 0 between races.
  static float CalcProgress();

  // ---- of one mode; any other has nothing to fly
  static bool IsInOpenTime(GameMode mode);
  static bool IsComingSoon(GameMode mode, LevelRaceType raceType);
  static bool IsFullPassed(GameMode mode, LevelRaceType raceType);
};
