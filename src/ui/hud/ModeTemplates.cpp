#include "ui/hud/ModeTemplates.h"

#include <algorithm>

#include "config/modes/GameMode.h"

using enum GameMode;

static constexpr ModeTemplates kTemplates[] = {
    {SURVIVAL, "InGameTopData_Survive", "GameData_Survive", "GameOver_Survive"},
    {BOSS, "InGameTopData_Boss", "GameData_Career", "GameOver_Career"},
    {DUEL, "InGameTopData_Duel", "GameData_Career", "GameOver_Career"},
    {CANNON_ONLY, "InGameTopData_CannonOnly", "GameData_Career", "GameOver_Career"},
    {SCUFFLE, "InGameTopData_Scuffle", "GameData_Career", "GameOver_Career"},
    {LEVEL_RACE, "InGameTopData_LevelRace", "GameData_Survive", "GameOver_LevelRace"},
    {LEVEL_RACE_X2, "InGameTopData_LevelRace2", "GameData_Survive", "GameOver_LevelRace"},
    {LABS_NAVAL_BATTLE, "InGameTopData_Naval", "GameData_Survive", "GameOver_NavalBattle"},
    {REALTIME_VER_1V1, "InGameTopData_Ver", "GameData_PvP", "GameOver_PvP"},
    {REALTIME_VER_2V2, "InGameTopData_Ver", "GameData_PvP", "GameOver_PvP"},
    {REALTIME_VER_4V4, "InGameTopData_Ver", "GameData_PvP", "GameOver_PvP"},
    {REALTIME_PRACTICE_1V1, "InGameTopData_Ver", "GameData_PvP", "GameOver_PvP"},
    {REALTIME_PRACTICE_2V2, "InGameTopData_Ver", "GameData_PvP", "GameOver_PvP"},
    {REALTIME_ACT_BDB, "InGameTopData_BDB", "GameData_ActBDB", "GameOver_ActBDB"},
    {REALTIME_ACT_CFB, "InGameTopData_CFB", "GameData_ActCFB", "GameOver_ActCFB"},
    {REALTIME_ACT_TSC, "InGameTopData_TSC", "GameData_ActTSC", "GameOver_ActTSC"},
    {REALTIME_ACT_SC, "InGameTopData_SC", "GameData_ActSC", "GameOver_ActSC"},
    {REALTIME_ACT_MELEE, "InGameTopData_SC", "GameData_ActSC", "GameOver_ActSC"},
    {REALTIME_FREE_FLIGHT, "InGameTopData_FreeFight", "", "GameOver_FreeFight"},
};

const ModeTemplates& ModeTemplates::Of(GameMode mode) {
  static constexpr ModeTemplates kNone{GameMode::NULL_, "", "", ""};
  const auto* const found = std::ranges::find(kTemplates, mode, &ModeTemplates::Mode);
  return found == std::end(kTemplates) ? kNone : *found;
}
