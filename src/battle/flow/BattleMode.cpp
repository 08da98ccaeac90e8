#include "battle/flow/BattleMode.h"

#include <algorithm>

#include "config/modes/GameMode.h"

using enum GameMode;

static constexpr BattleMode kModes[] = {
    {SURVIVAL, "SurvivalController", "BattleStatus_Survival", "InGameTopData_Survive", "GameData_Survive",
     "GameOver_Survive", "_survival"},
    {BOSS, "BossController", "BattleStatus_Career", "InGameTopData_Boss", "GameData_Career", "GameOver_Career",
     "_boss"},
    {DUEL, "DuelController", "BattleStatus_Career", "InGameTopData_Duel", "GameData_Career", "GameOver_Career",
     "_career"},
    {CANNON_ONLY, "CannonOnlyController", "BattleStatus_Career", "InGameTopData_CannonOnly", "GameData_Career",
     "GameOver_Career", "_career"},
    {SCUFFLE, "ScuffleController", "BattleStatus_Career", "InGameTopData_Scuffle", "GameData_Career", "GameOver_Career",
     "_scuffle"},
    {LEVEL_RACE, "LevelRaceController", "BattleStatus_LevelRace", "InGameTopData_LevelRace", "GameData_Survive",
     "GameOver_LevelRace", "_levelRaceRnd"},
    {LEVEL_RACE_X2, "LevelRaceX2Controller", "BattleStatus_LevelRace", "InGameTopData_LevelRace2", "GameData_Survive",
     "GameOver_LevelRace", "_levelRaceRnd"},
    {LABS_NAVAL_BATTLE, "NavalBattleController", "BattleStatus_NavalBattle", "InGameTopData_Naval", "GameData_Survive",
     "GameOver_NavalBattle", "_navalBattle"},
    {TUTORIAL, "TutorialController", "", "", "", "", ""},

    // online
    {REALTIME_VER_1V1, "VersusController", "", "InGameTopData_Ver", "GameData_PvP", "GameOver_PvP", "_1v1"},
    {REALTIME_VER_2V2, "VersusController", "", "InGameTopData_Ver", "GameData_PvP", "GameOver_PvP", "_2v2"},
    {REALTIME_VER_3V3, "VersusController", "", "", "", "", ""},
    {REALTIME_VER_4V4, "VersusController", "", "InGameTopData_Ver", "GameData_PvP", "GameOver_PvP", "_4v4"},
    {REALTIME_VER_5V5, "VersusController", "", "", "", "", ""},
    {REALTIME_PRACTICE_1V1, "VersusController", "", "InGameTopData_Ver", "GameData_PvP", "GameOver_PvP",
     "_Practice1v1"},
    {REALTIME_PRACTICE_2V2, "VersusController", "", "InGameTopData_Ver", "GameData_PvP", "GameOver_PvP",
     "_Practice2v2"},
    {REALTIME_ACT_BDB, "BDBController", "", "InGameTopData_BDB", "GameData_ActBDB", "GameOver_ActBDB", "_ActBDB"},
    {REALTIME_ACT_CFB, "CFBController", "", "InGameTopData_CFB", "GameData_ActCFB", "GameOver_ActCFB", "_ActCFB"},
    {REALTIME_ACT_TSC, "TSCController", "", "InGameTopData_TSC", "GameData_ActTSC", "GameOver_ActTSC", "_ActTSC"},
    {REALTIME_ACT_SC, "SCController", "", "InGameTopData_SC", "GameData_ActSC", "GameOver_ActSC", "_ActSC"},
    {REALTIME_ACT_MELEE, "MeleeController", "", "InGameTopData_SC", "GameData_ActSC", "GameOver_ActSC", "_ActMelee"},
    {REALTIME_FREE_FLIGHT, "FreeFlightController", "", "InGameTopData_FreeFight", "", "GameOver_FreeFight",
     "_FreeFight"},
};

const BattleMode& BattleMode::Of(GameMode mode) {
  static constexpr BattleMode kNone{NULL_, "", "", "", "", "", ""};
  const auto* const found = std::ranges::find(kModes, mode, &BattleMode::Mode);
  return found == std::end(kModes) ? kNone : *found;
}
