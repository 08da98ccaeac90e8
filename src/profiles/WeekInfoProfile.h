/*
 * Declares a profile that loads from JSON and is asked for a race's difficulty by mode and race
 * type.
 */
#pragma once
#include "engine/type/Object.h"
#include "server/JsonProfile.h"

class LevelRaceDiff;
enum class GameMode;
enum class LevelRaceType;

/// What changes for the player every week.
class WeekInfoProfile : public Object, public IJsonProfile {
 public:
  void LoadProfile(const std::string& jsonContent) override;
  Ref<LevelRaceDiff> GetAiDifficult(GameMode levelRaceMode, LevelRaceType raceType) const;
};
