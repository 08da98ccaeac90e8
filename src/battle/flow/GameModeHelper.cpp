#include "battle/flow/GameModeHelper.h"

bool GameModeHelper::IsOnlineMode(GameMode gameMode) {
  return gameMode >= GameMode::REALTIME_VER_1V1 && gameMode <= GameMode::REALTIME_PRACTICE_2V2;
}
bool GameModeHelper::IsBaseDefenseBattle(GameMode gameMode) {
  return gameMode == GameMode::REALTIME_ACT_BDB || gameMode == GameMode::Demo_BDB;
}
