#include "battle/flow/status/BattleStatus_Offline.h"

#include "engine/type/Log.h"

int BattleStatus_Offline::GetKillNpcCount() const { return static_cast<int>(npcPlaneList.size()); }
int BattleStatus_Offline::GetPlayerKilledCount() const { return pkc; }
Dictionary BattleStatus_Offline::ExportStatus() const { return NotBuilt("BattleStatus_Offline.ExportStatus"); }
