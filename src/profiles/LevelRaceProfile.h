#pragma once
#include "engine/type/Object.h"

/// How far the player has come in the level race.
class LevelRaceProfile : public Object {
 public:
  bool CalcOpenTimeOffset(int& restTime) const;
};
