#include "battle/flow/status/BattleStatus_Online.h"

#include "engine/type/Error.h"

int BattleStatus_Online::GetKillNpcCount() const { throw Error("The room's server doesn't tell kills."); }
int BattleStatus_Online::GetPlayerKilledCount() const { throw Error("The room's server doesn't tell deaths."); }
