#include "battle/flow/BattleManager.h"

void BattleManager::Construct() { NotBuilt("BattleManager.Construct"); }
void BattleManager::Release() {}
