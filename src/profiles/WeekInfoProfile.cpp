/*
 * Both methods ignore their arguments and pass their own names to NotBuilt, whose result
 * GetAiDifficult returns.
 */
#include "profiles/WeekInfoProfile.h"

#include "battle/flow/LevelRaceDiff.h"
#include "engine/type/Log.h"

Ref<LevelRaceDiff> WeekInfoProfile::GetAiDifficult(GameMode, LevelRaceType) const {
  return NotBuilt("WeekInfoProfile.GetAiDifficult");
}
void WeekInfoProfile::LoadProfile(const std::string&) { NotBuilt("WeekInfoProfile.LoadProfile"); }
