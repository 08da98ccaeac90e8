#pragma once
#include "battle/flow/GameMode.h"
#include "battle/flow/LevelRaceType.h"
#include "battle/flow/TerrainName.h"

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
