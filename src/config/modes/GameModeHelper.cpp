#include "config/modes/GameModeHelper.h"

#include <algorithm>
#include <initializer_list>

#include "config/modes/GameMode.h"

using enum GameMode;

namespace {

bool IsOneOf(GameMode mode, std::initializer_list<GameMode> modes) { return std::ranges::count(modes, mode) > 0; }
bool IsBetween(GameMode mode, GameMode first, GameMode last) { return mode >= first && mode <= last; }

/// The numbers of an online mode.
struct Numbers {
  GameMode Mode;
  int Time;
  int Players;
  int GroupSize;
  int MaxScore;
};
constexpr Numbers Online[] = {
    {REALTIME_VER_1V1, 150, 2, 1, 3},      {REALTIME_VER_2V2, 180, 4, 2, 6},     {REALTIME_VER_3V3, 240, 6, 3, 9},
    {REALTIME_VER_4V4, 300, 8, 4, 12},     {REALTIME_VER_5V5, 360, 10, 5, 15},   {REALTIME_ACT_BDB, 300, 8, 4, 6},
    {REALTIME_ACT_CFB, 300, 8, 4, 3},      {REALTIME_ACT_TSC, 300, 8, 4, 4},     {REALTIME_ACT_SC, 300, 8, 1, 3},
    {REALTIME_ACT_MELEE, 300, 8, 1, 3},    {REALTIME_FREE_FLIGHT, 300, 6, 6, 3}, {REALTIME_PRACTICE_1V1, 150, 2, 2, 3},
    {REALTIME_PRACTICE_2V2, 180, 4, 4, 6},
};
Numbers NumbersOf(GameMode mode) {
  const auto* const found = std::ranges::find(Online, mode, &Numbers::Mode);
  return found == std::end(Online) ? Numbers{mode, 0, 0, 0, 3} : *found;
}

}  // namespace

bool GameModeHelper::IsOnlineMode(GameMode gameMode) {
  return IsBetween(gameMode, REALTIME_VER_1V1, REALTIME_PRACTICE_2V2);
}
bool GameModeHelper::IsBaseDefenseBattle(GameMode gameMode) { return IsOneOf(gameMode, {REALTIME_ACT_BDB, Demo_BDB}); }
bool GameModeHelper::IsCareerMode(GameMode gameMode) { return IsBetween(gameMode, BOSS, SCUFFLE); }
bool GameModeHelper::IsRaceMode(GameMode gameMode) { return IsOneOf(gameMode, {LEVEL_RACE, LEVEL_RACE_X2}); }
bool GameModeHelper::CannonOnlyMode(GameMode gameMode) { return gameMode == CANNON_ONLY; }
bool GameModeHelper::IsPVPMode(GameMode gameMode) { return IsBetween(gameMode, REALTIME_VER_1V1, REALTIME_VER_5V5); }
bool GameModeHelper::IsActMode(GameMode gameMode) { return IsBetween(gameMode, REALTIME_ACT_BDB, REALTIME_ACT_MELEE); }
bool GameModeHelper::IsFreeMode(GameMode gameMode) {
  return gameMode == REALTIME_FREE_FLIGHT || IsPracticeMode(gameMode);
}
bool GameModeHelper::IsPracticeMode(GameMode gameMode) {
  return IsOneOf(gameMode, {REALTIME_PRACTICE_1V1, REALTIME_PRACTICE_2V2});
}
bool GameModeHelper::IsNullCampMode(GameMode gameMode) {
  return IsOneOf(gameMode, {SCUFFLE, REALTIME_ACT_SC, REALTIME_ACT_MELEE});
}
bool GameModeHelper::IsCampMode(GameMode gameMode) { return !IsNullCampMode(gameMode); }
bool GameModeHelper::IsTimeLimitMode(GameMode gameMode) {
  return IsPVPMode(gameMode) || IsActMode(gameMode) || IsRaceMode(gameMode) || IsOneOf(gameMode, {DUEL, SCUFFLE});
}
bool GameModeHelper::IsMultiLife(GameMode gameMode) {
  return IsPVPMode(gameMode) || IsPracticeMode(gameMode) || IsOneOf(gameMode, {LEVEL_RACE, LABS_NAVAL_BATTLE});
}

bool GameModeHelper::ModeCanTeam(GameMode gameMode) {
  return IsBetween(gameMode, REALTIME_VER_2V2, REALTIME_ACT_TSC) || IsFreeMode(gameMode);
}
bool GameModeHelper::ModeCanWatching(GameMode gameMode) {
  return IsBetween(gameMode, REALTIME_VER_2V2, REALTIME_VER_5V5);
}
bool GameModeHelper::CanExitMode(GameMode gameMode) {
  return !IsOnlineMode(gameMode) || gameMode == REALTIME_FREE_FLIGHT;
}
bool GameModeHelper::MissileGrEnableMode(GameMode gameMode) {
  return gameMode == LABS_NAVAL_BATTLE || IsBaseDefenseBattle(gameMode);
}
bool GameModeHelper::DisplayColorSmokeMode(GameMode gameMode) { return gameMode == REALTIME_FREE_FLIGHT; }

int GameModeHelper::GetGameTime(GameMode gameMode) { return NumbersOf(gameMode).Time; }
int GameModeHelper::GetGameOverTime(GameMode gameMode) {
  return IsOnlineMode(gameMode) && !IsOneOf(gameMode, {REALTIME_ACT_MELEE, REALTIME_FREE_FLIGHT}) ? 60 : 0;
}
int GameModeHelper::GetPlayerCount(GameMode gameMode) {
  return IsOnlineMode(gameMode) ? NumbersOf(gameMode).Players : 1;
}
int GameModeHelper::GetGroupMaxPlayerCount(GameMode gameMode) { return NumbersOf(gameMode).GroupSize; }
int GameModeHelper::GetGroupQueryLimit(GameMode gameMode) {
  return IsOneOf(gameMode, {REALTIME_ACT_SC, REALTIME_ACT_MELEE}) ? 7 : 1;
}
int GameModeHelper::GetMaxScore(GameMode gameMode) { return NumbersOf(gameMode).MaxScore; }
