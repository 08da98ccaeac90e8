#include "net/realtime/BattlefieldMgr.h"

#include "engine/type/Log.h"
#include "net/realtime/sync/Unit.h"

Ref<Unit> BattlefieldMgr::GetUnit(int) { return NotBuilt("BattlefieldMgr.GetUnit"); }
bool BattlefieldMgr::IsPlayerThere(int) { return NotBuilt("BattlefieldMgr.IsPlayerThere"); }
