#include "ui/hud/BattleUIAgent.h"

void BattleUIAgent::Construct() {}
void BattleUIAgent::Release() {}

void BattleUIAgent::BringInHUD() { NotBuilt("BattleUIAgent.BringInHUD"); }
void BattleUIAgent::BringOutHUD() { NotBuilt("BattleUIAgent.BringOutHUD"); }
void BattleUIAgent::HideHUDWithoutMovement() { NotBuilt("BattleUIAgent.HideHUDWithoutMovement"); }
void BattleUIAgent::GameOver() { NotBuilt("BattleUIAgent.GameOver"); }
void BattleUIAgent::UpdateTime(float) { NotBuilt("BattleUIAgent.UpdateTime"); }
void BattleUIAgent::UpdatePingColor(bool) { NotBuilt("BattleUIAgent.UpdatePingColor"); }
void BattleUIAgent::EnableEnergyAnim(bool) { NotBuilt("BattleUIAgent.EnableEnergyAnim"); }
void BattleUIAgent::UpdateWave_Survival(int) { NotBuilt("BattleUIAgent.UpdateWave_Survival"); }
void BattleUIAgent::UpdateWave_Boss(int, int) { NotBuilt("BattleUIAgent.UpdateWave_Boss"); }
void BattleUIAgent::UpdateSubtask_Boss(int, const Value&) { NotBuilt("BattleUIAgent.UpdateSubtask_Boss"); }
void BattleUIAgent::UpdateTime_Duel(float) { NotBuilt("BattleUIAgent.UpdateTime_Duel"); }
void BattleUIAgent::UpdateScore_Duel(int, int) { NotBuilt("BattleUIAgent.UpdateScore_Duel"); }
void BattleUIAgent::UpdateKillCount_Duel(int) { NotBuilt("BattleUIAgent.UpdateKillCount_Duel"); }
void BattleUIAgent::UpdateWave_CannonOnly(int, int) { NotBuilt("BattleUIAgent.UpdateWave_CannonOnly"); }
void BattleUIAgent::UpdateHitRate_CannonOnly(float) { NotBuilt("BattleUIAgent.UpdateHitRate_CannonOnly"); }
void BattleUIAgent::UpdateKillCount_Scuffle(int) { NotBuilt("BattleUIAgent.UpdateKillCount_Scuffle"); }
void BattleUIAgent::UpdateTime_Scuffle(float) { NotBuilt("BattleUIAgent.UpdateTime_Scuffle"); }
void BattleUIAgent::UpdateRank_Scuffle(int, int) { NotBuilt("BattleUIAgent.UpdateRank_Scuffle"); }
void BattleUIAgent::UpdateTime_LevelRace(float) { NotBuilt("BattleUIAgent.UpdateTime_LevelRace"); }
void BattleUIAgent::UpdateScore_LevelRace2(int, int) { NotBuilt("BattleUIAgent.UpdateScore_LevelRace2"); }
void BattleUIAgent::UpdateTime_LevelRace2(float) { NotBuilt("BattleUIAgent.UpdateTime_LevelRace2"); }
void BattleUIAgent::UpdateWave_NavalBattle(int, int) { NotBuilt("BattleUIAgent.UpdateWave_NavalBattle"); }
void BattleUIAgent::UpdateFightTime_NavalBattle(float, Color) { NotBuilt("BattleUIAgent.UpdateFightTime_NavalBattle"); }
void BattleUIAgent::UpdateDisplay_NavalBattle(bool) { NotBuilt("BattleUIAgent.UpdateDisplay_NavalBattle"); }
void BattleUIAgent::HideNavalBattleFightStatus(bool) { NotBuilt("BattleUIAgent.HideNavalBattleFightStatus"); }
void BattleUIAgent::WarningTime(float, float) { NotBuilt("BattleUIAgent.WarningTime"); }
void BattleUIAgent::WarningTime(const std::string&, float) { NotBuilt("BattleUIAgent.WarningTime"); }
void BattleUIAgent::HideWaringTime() { NotBuilt("BattleUIAgent.HideWaringTime"); }
void BattleUIAgent::CountdownTime(int) { NotBuilt("BattleUIAgent.CountdownTime"); }
void BattleUIAgent::HideCountdownTime() { NotBuilt("BattleUIAgent.HideCountdownTime"); }
void BattleUIAgent::ShowCannonDamage() { NotBuilt("BattleUIAgent.ShowCannonDamage"); }
void BattleUIAgent::ShowMissileDamage() { NotBuilt("BattleUIAgent.ShowMissileDamage"); }
