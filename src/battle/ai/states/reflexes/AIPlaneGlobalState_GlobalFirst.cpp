/*
 * Reports true while a film plays, but never in online mode.
 */
#include "battle/ai/states/reflexes/AIPlaneGlobalState_GlobalFirst.h"

#include "battle/flow/BattleContext.h"
#include "battle/flow/BattleManager.h"

bool AIPlaneGlobalState_GlobalFirst::Excute(AIPlaneEntity&) {
  return !BattleContext::IsOnlineMode() && BattleManager::IsMoviePlaying();
}
