#include "net/realtime/RealtimePluginServer.h"

#include "net/realtime/EventCode.h"
#include "net/realtime/RealtimeClient.h"
#include "net/realtime/RealtimePlugin.h"

using Realtime::EventCode;

void RealtimePluginServer::Construct() {
  RealtimePlugin::OnJoinedRoomEvent += {this, &RealtimePluginServer::JoinedRoomEvent};
}

void RealtimePluginServer::JoinedRoomEvent() {
  if (!RealtimeClient::Rooms()->Offline) return;
  Stop(_start);  // the start of a room that has been left meanwhile
  _start = Run(StartLater());
}
Routine RealtimePluginServer::StartLater() {
  co_await RealSeconds(0.5f);
  StartLoadBattlefield();
}
void RealtimePluginServer::StartLoadBattlefield() {
  const auto room = RealtimeClient::Rooms()->Current;
  if (!room) return;  // the player has left it meanwhile
  BroadcastEventToAll(EventCode::StartLoadBattlefield, room->Properties ? (*room->Properties)["OfflineData"] : Value());
}

void RealtimePluginServer::RaiseEvent(uint8_t eventCode, const Value& eventContent) {
  if (eventCode == EventCode::SendCommand) BroadcastEventToAll(eventCode, eventContent);
  // The player is alone there: nobody joins him.
  if (eventCode == EventCode::ChangeSceneState) BroadcastEventToAll(EventCode::UnitJoinBattlefield, List());
}
bool RealtimePluginServer::BroadcastEventToAll(uint8_t evCode, const Value& content) {
  const auto rooms = RealtimeClient::Rooms();
  return rooms->Offline && rooms->DeliverLocally(evCode, Dictionary{{RoomClient::kContentKey, content}});
}
