#include "net/realtime/RealtimePlugin.h"

#include "engine/type/Log.h"

bool Group::IsRoomFull() const { return NotBuilt("Group.IsRoomFull"); }
void RealtimePlugin::SetAuth() { NotBuilt("RealtimePlugin.SetAuth"); }
bool RealtimePlugin::HasUnfinishedBattle(std::string&, int&, std::string&) {
  return NotBuilt("RealtimePlugin.HasUnfinishedBattle");
}
void RealtimePlugin::ClearLastRealtimeRoom() { NotBuilt("RealtimePlugin.ClearLastRealtimeRoom"); }
