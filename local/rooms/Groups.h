#pragma once
#include "local/rooms/RoomServer.h"

/// Players who gather before a battle, and are matched with others.
class Groups {
 public:
  explicit Groups(RoomServer& server) : _server(server) {}

  void Hear(RoomServer::Peer from, const RoomServer::Visitor& visitor, uint8_t code, const Dictionary& request);
  void Forget(RoomServer::Peer peer);
  void Step();

 private:
  RoomServer& _server;
};
