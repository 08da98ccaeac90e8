#pragma once
#include <memory>
#include <thread>

#include "engine/net/PacketHost.h"
#include "local/World.h"
#include "local/rooms/RoomServer.h"

/// Stands in for the live servers of online battles: gives the room server its sockets and its clock.
class RoomService {
 public:
  /// While somebody is connected, his client and this program keep in step through the file: see `Pace`.
  RoomService(World& world, std::string paceFile);
  ~RoomService();

  int Port() const { return _host.Port(); }
  /// Whether a player who has dropped out may still come back to his battle.
  bool KeepsSeats() const;

 private:
  void Hear(PacketHost::Peer peer, PacketHost::News news, const std::string& packet);
  void Live(std::stop_token stop);

  World& _world;
  const std::string _paceFile;
  RoomServer _server;
  std::condition_variable_any _visited;
  PacketHost _host;  // last, since its thread uses all members above
  std::jthread _life;
};
