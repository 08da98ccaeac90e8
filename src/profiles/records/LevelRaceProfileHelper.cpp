/*
 * Passes questions about a level race to the profile of its mode and joins the answers of both
 * races. ProfileOf gives null for other modes, and its callers turn that into an answer of their
 * own.
 */
#include "profiles/records/LevelRaceProfileHelper.h"

#include "config/modes/GameMode.h"
#include "profiles/records/LevelRaceX2Profile.h"
#include "server/player/ProfileMgr.h"

// Through the base class the X2 profile still uses its own limits and times, as those methods are
// virtual.
static Ref<LevelRaceProfile> ProfileOf(GameMode mode) {
  if (mode == GameMode::LEVEL_RACE) return ProfileMgr::Get<LevelRaceProfile>();
  if (mode == GameMode::LEVEL_RACE_X2) return ProfileMgr::Get<LevelRaceX2Profile>();
  return nullptr;
}

bool LevelRaceProfileHelper::IsInOpenTime(GameMode mode) {
  const auto profile = ProfileOf(mode);
  int rest;
  return profile && profile->CalcOpenTimeOffset(rest);
}
bool LevelRaceProfileHelper::IsComingSoon(GameMode mode, LevelRaceType raceType) {
  const auto profile = ProfileOf(mode);
  return !profile || profile->IsComingSoon(raceType);
}
bool LevelRaceProfileHelper::IsFullPassed(GameMode mode, LevelRaceType raceType) {
  const auto profile = ProfileOf(mode);
  return !profile || profile->IsFullPassed(raceType);
}

GameMode LevelRaceProfileHelper::GetOpenLevelRaceMode() {
  for (const GameMode mode : {GameMode::LEVEL_RACE, GameMode::LEVEL_RACE_X2}) {
    if (IsInOpenTime(mode)) return mode;
  }
  return GameMode::NULL_;
}
bool LevelRaceProfileHelper::CalcOpenTimeOffset(int& restTime) {
  if (ProfileMgr::Get<LevelRaceProfile>()->CalcOpenTimeOffset(restTime)) return true;
  int restTimeX2;
  const bool isOpen = ProfileMgr::Get<LevelRaceX2Profile>()->CalcOpenTimeOffset(restTimeX2);
  // When both are closed, the two values count down to an opening, and the smaller one comes
  // first: 3000 and 500 give 500.
  restTime = isOpen ? restTimeX2 : std::min(restTime, restTimeX2);
  return isOpen;
}
float LevelRaceProfileHelper::CalcProgress() {
  const auto profile = ProfileOf(GetOpenLevelRaceMode());
  return profile ? profile->CalcProgress() : 0;
}
