#pragma once
#include "engine/type/Object.h"

class LevelRaceDiff;
enum class GameMode;
enum class LevelRaceType;

/// What changes for the player every week.
class WeekInfoProfile : public Object {
 public:
  Ref<LevelRaceDiff> GetAiDifficult(GameMode levelRaceMode, LevelRaceType raceType) const;
};
