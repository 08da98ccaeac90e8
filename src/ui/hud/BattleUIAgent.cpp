#include "ui/hud/BattleUIAgent.h"

void BattleUIAgent::Construct() {}
void BattleUIAgent::Release() {}

void BattleUIAgent::EnableEnergyAnim(bool) { NotBuilt("BattleUIAgent.EnableEnergyAnim"); }
