#pragma once
#include "battle/flow/LevelRaceType.h"

/// What is played now, or will be next.
class BattleContext {
 public:
  static inline ::LevelRaceType LevelRaceType = LevelRaceType::B;
};
