#include "net/realtime/RealtimeClient.h"

#include "engine/type/Log.h"

void RealtimeClient::Disconnect() { NotBuilt("RealtimeClient.Disconnect"); }
Future<bool> RealtimeClient::ConnectToRealtimeAndRejoinRoomAsync(const std::string&, int, const std::string&, bool) {
  return NotBuilt("RealtimeClient.ConnectToRealtimeAndRejoinRoomAsync");
}
void RealtimeClient::SetCustomProperty(const std::string&, const Value&) {
  NotBuilt("RealtimeClient.SetCustomProperty");
}
void RealtimeClient::RaiseEvent(uint8_t, const Value&, bool) { NotBuilt("RealtimeClient.RaiseEvent"); }
int RealtimeClient::ServerTimestamp() { return NotBuilt("RealtimeClient.ServerTimestamp"); }
bool RealtimeClient::IsMasterClient() { return NotBuilt("RealtimeClient.IsMasterClient"); }
