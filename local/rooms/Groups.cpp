#include "local/rooms/Groups.h"

#include "engine/type/Log.h"

void Groups::Hear(RoomServer::Peer, const RoomServer::Visitor&, uint8_t, const Dictionary&) { NotBuilt("Groups.Hear"); }
void Groups::Forget(RoomServer::Peer) {}
void Groups::Step() {}
