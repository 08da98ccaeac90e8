/*
 * Stores the last passed level of each class and works out progress and the weekly opening time.
 * Writes to single levels go through SetCurLevel, so loaded records and local wins obey the same
 * limits. What differs between races comes from the virtual GetMaxLevel, IsOpen and OpenTime; a
 * derived race replaces these and inherits the arithmetic.
 */
#include "profiles/records/LevelRaceProfile.h"

#include "config/CfgDataCollection.h"
#include "config/races/LevelRaceCfgData.h"
#include "config/races/LevelRaceDateLimitCfgData.h"
#include "core/data/Find.h"
#include "engine/asset/Json.h"
#include "engine/type/Type.h"
#include "profiles/records/LevelRaceProfileHelper.h"

void LevelRaceProfile::LoadProfile(const std::string& jsonContent) {
  _levels.clear();
  const Value classes = Json::Parse(jsonContent);
  for (const auto& [name, record] : classes.Entries()) {
    const auto raceType = ParseEnum<LevelRaceType>(name.Text);
    if (raceType) SetCurLevel(*raceType, record["lev"].To(0));
  }
}

// ---------------------------------------------------------------- levels

int LevelRaceProfile::GetCurLevel(LevelRaceType raceType) const { return Find(_levels, raceType); }
void LevelRaceProfile::SetCurLevel(LevelRaceType raceType, int level) {
  // With 10 levels, a 12 becomes 10 and a -1 becomes 0. The maximum must not be negative, as
  // std::clamp needs its bounds in order.
  _levels[raceType] = std::clamp(level, 0, GetMaxLevel(raceType));
}
void LevelRaceProfile::CompletedLevelRace(LevelRaceType raceType) { SetCurLevel(raceType, GetNextLevel(raceType)); }
int LevelRaceProfile::GetNextLevel(LevelRaceType raceType) const {
  return std::min(GetCurLevel(raceType) + 1, GetMaxLevel(raceType));
}

bool LevelRaceProfile::IsFullPassed(LevelRaceType raceType) const {
  return GetCurLevel(raceType) >= GetMaxLevel(raceType);
}
bool LevelRaceProfile::IsComingSoon(LevelRaceType raceType) const { return !IsOpen(raceType); }
float LevelRaceProfile::CalcProgress() const {
  int passed = 0, all = 0;
  for (const LevelRaceType raceType : LevelRaceProfileHelper::AllTypesArr) {
    passed += GetCurLevel(raceType);
    all += GetMaxLevel(raceType);
  }
  // Without the casts this would be an integer division: 5 of 20 levels would give 0 instead of
  // 0.25.
  return all == 0 ? 0 : static_cast<float>(passed) / static_cast<float>(all);
}

int LevelRaceProfile::GetMaxLevel(LevelRaceType raceType) const {
  return CfgDataCollection::Get<LevelRaceCfgData>()->GetMaxLevel(raceType);
}
bool LevelRaceProfile::IsOpen(LevelRaceType raceType) const {
  return CfgDataCollection::Get<LevelRaceCfgData>()->IsOpen(raceType);
}

// ---------------------------------------------------------------- time

std::pair<int, int> LevelRaceProfile::OpenTime(const LevelRaceDateLimitCfgData& limits) const {
  return {limits.OpenOffsetSeconds, limits.CloseOffsetSeconds};
}

bool LevelRaceProfile::CalcOpenTimeOffset(int& restTime) const {
  constexpr double kWeek = 7 * 86400;
  const auto& limits = CfgDataCollection::Get<LevelRaceDateLimitCfgData>();
  const auto [open, close] = OpenTime(*limits);
  const double now = limits->SecondsOfWeek();
  // Both ends belong to the open time. The window has to lie within one week, because `open` must
  // not exceed `close` for this to hold.
  const bool isOpen = now >= open && now <= close;
  // Counts to the closing, to this week's opening or to the next week's. With a window from 100000
  // to 200000, 40000 gives 60000, and 500000 gives 100000 + 604800 - 500000 = 204800.
  const double rest = isOpen ? close - now : now < open ? open - now : open + kWeek - now;
  restTime = static_cast<int>(rest);
  return isOpen;
}
