#include "battle/flow/GameModeHelper.h"

bool GameModeHelper::IsOnlineMode(GameMode gameMode) {
  return gameMode >= GameMode::REALTIME_VER_1V1 && gameMode <= GameMode::REALTIME_PRACTICE_2V2;
}
bool GameModeHelper::IsBaseDefenseBattle(GameMode gameMode) {
  return gameMode == GameMode::REALTIME_ACT_BDB || gameMode == GameMode::Demo_BDB;
}
bool GameModeHelper::IsCareerMode(GameMode gameMode) {
  return gameMode >= GameMode::BOSS && gameMode <= GameMode::SCUFFLE;
}
bool GameModeHelper::IsPVPMode(GameMode gameMode) {
  return gameMode >= GameMode::REALTIME_VER_1V1 && gameMode <= GameMode::REALTIME_VER_5V5;
}
bool GameModeHelper::IsActMode(GameMode gameMode) {
  return gameMode >= GameMode::REALTIME_ACT_BDB && gameMode <= GameMode::REALTIME_ACT_MELEE;
}
bool GameModeHelper::IsFreeMode(GameMode gameMode) {
  return gameMode == GameMode::REALTIME_FREE_FLIGHT || gameMode == GameMode::REALTIME_PRACTICE_1V1 ||
         gameMode == GameMode::REALTIME_PRACTICE_2V2;
}

int GameModeHelper::GetGameTime(GameMode gameMode) {
  switch (gameMode) {
    case GameMode::REALTIME_VER_1V1:
    case GameMode::REALTIME_PRACTICE_1V1:
      return 150;
    case GameMode::REALTIME_VER_2V2:
    case GameMode::REALTIME_PRACTICE_2V2:
      return 180;
    case GameMode::REALTIME_VER_3V3:
      return 240;
    case GameMode::REALTIME_VER_5V5:
      return 360;
    default:
      return gameMode >= GameMode::REALTIME_VER_4V4 && gameMode <= GameMode::REALTIME_FREE_FLIGHT ? 300 : 0;
  }
}
int GameModeHelper::GetGameOverTime(GameMode gameMode) {
  const bool endless = gameMode == GameMode::REALTIME_ACT_MELEE || gameMode == GameMode::REALTIME_FREE_FLIGHT;
  return IsOnlineMode(gameMode) && !endless ? 60 : 0;
}
