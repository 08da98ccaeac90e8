#include "net/realtime/GameRoomMgr.h"

#include "battle/flow/GameModeHelper.h"
#include "engine/type/Log.h"

void GameRoomMgr::Reset() { NotBuilt("GameRoomMgr.Reset"); }
bool GameRoomMgr::IsOnlineGame() { return GameModeHelper::IsOnlineMode(GameMode); }
