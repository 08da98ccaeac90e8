#include "net/realtime/RealtimePlugin.h"

#include "engine/type/Log.h"

void RealtimePlugin::SetAuth() { NotBuilt("RealtimePlugin.SetAuth"); }
bool RealtimePlugin::HasUnfinishedBattle(std::string&, int&, std::string&) {
  return NotBuilt("RealtimePlugin.HasUnfinishedBattle");
}
void RealtimePlugin::ClearLastRealtimeRoom() { NotBuilt("RealtimePlugin.ClearLastRealtimeRoom"); }
