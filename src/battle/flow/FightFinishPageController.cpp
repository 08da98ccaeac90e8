#include "battle/flow/FightFinishPageController.h"

#include "battle/flow/BattleManager.h"

void FightFinishPageController::Construct() {}
void FightFinishPageController::Release() {}

void FightFinishPageController::FinishGame() { NotBuilt("FightFinishPageController.FinishGame"); }
void FightFinishPageController::SetOverPageReady() {
  if (BattleManager::Exist()) BattleManager::Inst()->SetOverPageReady(true);
}
