#include "ui/hud/HoldBinding.h"

#include "battle/flow/BattleManager.h"

bool HoldBinding::TakesHeld() const { return !BattleManager::IsMoviePlaying(); }
