#include "ui/hud/PopPage_GameData.h"

#include "battle/flow/BattleContext.h"

namespace TarnGUI {

/// Empty for modes without a scoreboard.
static std::string Panel(GameMode mode) {
  switch (mode) {
    case GameMode::SURVIVAL:
    case GameMode::LEVEL_RACE:
    case GameMode::LEVEL_RACE_X2:
    case GameMode::LABS_NAVAL_BATTLE:
      return "GameData_Survive";
    case GameMode::BOSS:
    case GameMode::DUEL:
    case GameMode::CANNON_ONLY:
    case GameMode::SCUFFLE:
      return "GameData_Career";
    case GameMode::REALTIME_VER_1V1:
    case GameMode::REALTIME_VER_2V2:
    case GameMode::REALTIME_VER_4V4:
    case GameMode::REALTIME_PRACTICE_1V1:
    case GameMode::REALTIME_PRACTICE_2V2:
      return "GameData_PvP";
    case GameMode::REALTIME_ACT_BDB:
      return "GameData_ActBDB";
    case GameMode::REALTIME_ACT_CFB:
      return "GameData_ActCFB";
    case GameMode::REALTIME_ACT_TSC:
      return "GameData_ActTSC";
    case GameMode::REALTIME_ACT_SC:
    case GameMode::REALTIME_ACT_MELEE:
      return "GameData_ActSC";
    default:
      return "";
  }
}

void PopPage_GameData::OnCreate() {
  PrefabLoader->PrefabPath = Panel(BattleContext::GameMode);
  if (!PrefabLoader->PrefabPath.empty()) PrefabLoader->LoadPrefab();
}
void PopPage_GameData::OnBringIn() {}
void PopPage_GameData::OnTapClose() { Hide(); }

}  // namespace TarnGUI
