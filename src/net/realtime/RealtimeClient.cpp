#include "net/realtime/RealtimeClient.h"

#include "net/realtime/RealtimePluginServer.h"

Ref<RoomClient> RealtimeClient::Rooms() {
  static const auto rooms = New<RoomClient>();
  return rooms;
}
void RealtimeClient::Disconnect() { Rooms()->Disconnect(); }
Future<bool> RealtimeClient::ConnectToRealtimeAndRejoinRoomAsync(const std::string&, int, const std::string&, bool) {
  return NotBuilt("RealtimeClient.ConnectToRealtimeAndRejoinRoomAsync");
}

void RealtimeClient::RaiseEvent(uint8_t eventCode, const Value& content, bool reliable) {
  if (!Rooms()->Offline) {
    Rooms()->Raise(eventCode, content, reliable);
  } else if (RealtimePluginServer::Exist()) {
    RealtimePluginServer::Inst()->RaiseEvent(eventCode, content);
  }
}
int RealtimeClient::ServerTimestamp() { return Rooms()->ServerTime(); }
bool RealtimeClient::IsMasterClient() { return Rooms()->IsMaster(); }
void RealtimeClient::SetCustomProperty(const std::string& name, const Value& value) {
  Rooms()->SetProperty(name, value);
}
