#include "net/realtime/GameRoomMgr.h"

#include "engine/type/Log.h"

void GameRoomMgr::Reset() { NotBuilt("GameRoomMgr.Reset"); }
