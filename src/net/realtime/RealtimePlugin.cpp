#include "net/realtime/RealtimePlugin.h"

#include "engine/type/Log.h"

bool Group::IsRoomFull() const { return NotBuilt("Group.IsRoomFull"); }
