#pragma once
#include "config/modes/GameMode.h"
#include "config/places/TerrainName.h"
#include "config/races/LevelRaceType.h"

/// What is played now, or will be next.
class BattleContext {
 public:
  static inline ::GameMode GameMode = ::GameMode::SURVIVAL;
  static inline ::LevelRaceType LevelRaceType = ::LevelRaceType::B;
  /// Developers may have chosen another one: see `GameEnv`.
  static ::TerrainName TerrainName();
  static void SetTerrainName(::TerrainName terrain);

 private:
  static inline ::TerrainName terrainName = ::TerrainName::HD;
};
