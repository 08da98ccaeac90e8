#include "battle/flow/BattleManager.h"

#include "battle/flow/BattleContext.h"
#include "battle/flow/FightConsumeMgr.h"

bool BattleManager::IsGameOver() { return Exist() && Inst()->IsFinished; }

void BattleManager::Construct() {
  FightConsumeMgr::Clear();
  NotBuilt("BattleManager.Construct");
}
void BattleManager::Release() {
  BattleContext::ClearWhenLeaveBattlefield();
  FightConsumeMgr::Clear();
}
