#pragma once
#include <chrono>
#include <functional>
#include <memory>
#include <random>

#include "engine/net/PacketHost.h"
#include "engine/net/RoomPacket.h"
#include "local/World.h"
#include "local/rooms/Match.h"
#include "local/rooms/ServedRoom.h"

class Groups;

/// Brings players together in groups and rooms. It has no sockets of its own, so tests can play all clients, by a clock
/// and a seed of theirs:
///   RoomServer server(world, 1);
///   server.Send = [&](Peer to, const std::string& packet, bool reliable) { ... };
///   server.Admit(1, 1001);
///   server.Hear(1, EncodeValue(List{RoomPacket::Login, Dictionary()}));
/// Its callers have to hold the world's lock.
class RoomServer {
 public:
  using Peer = PacketHost::Peer;
  /// A connection.
  struct Visitor {
    int Player = 0;  // 0: nobody knows who he is
    ServedRoom* Room = nullptr;
    int ActorNr = 0;  // in the room
    int64_t Second = 0;
    int Packets = 0;  // in this second
    int Faults = 0;   // packets that nobody could use
  };

  RoomServer(World& world, uint32_t seed);
  ~RoomServer();

  std::function<void(Peer to, const std::string& packet, bool reliable)> Send;
  std::function<void(Peer)> Close;
  /// Whether a client's connection is good: it has been heard within the last `kGoodLine`. None: all are.
  std::function<bool(Peer)> Answers;
  static constexpr std::chrono::milliseconds kGoodLine{1500};

  // ---- what happens
  /// A player has connected.
  void Admit(Peer peer, int player);
  void Hear(Peer from, const std::string& packet);
  void Forget(Peer peer);  // its connection has ended
  /// The player has logged in anew, and is here only once. Nobody may have noticed yet that his last connection is
  /// dead.
  void EndConnection(int player);
  /// Lets groups and rooms go on. To be called some 100 times a second.
  void Step();

  // ---- for rooms and groups
  /// An event with its parameters.
  void Tell(Peer to, uint8_t code, const Value& parameters, int sender = 0, bool reliable = true) const;
  void Packet(Peer to, RoomPacket kind, List content, bool reliable = true) const;
  ServedRoom* FindRoom(const std::string& name) const;
  /// Throws when there is one of this name.
  void Open(std::unique_ptr<ServedRoom> room);
  /// By the steady clock: a battle goes on while the calendar is put right.
  int64_t Now() const { return ThisWorld.Steady(); }
  /// How many players are connected.
  int CountPlayers() const;
  /// Nobody is connected, and no room is open: nothing happens until somebody comes.
  bool IsDeserted() const { return _visitors.empty() && _rooms.empty(); }
  bool KeepsSeats() const;
  /// A player of the services comes into a group, since somebody has invited him.
  void Invite(int player, const std::string& group, int seat);
  /// A friend whom the services play asks the player to come.
  void InviteByFriend(int player);

  World& ThisWorld;
  std::mt19937 Random;

 private:
  void Take(Peer from, Visitor& visitor, const List& packet);
  void Enter(Peer from, Visitor& visitor, const List& packet);
  /// The battle that the player has missed or dropped out of, if he can still come.
  ServedRoom* FindAwaiting(int player) const;
  ServedRoom* Choose(EnterRoom how, std::string name, const Dictionary& options, bool& isNew);
  static int Refuse(const Visitor& visitor, ServedRoom* room, EnterRoom how);
  void Leave(Visitor& visitor, bool keepsPlace);
  static void PassStates(ServedRoom& room, Seat& seat, const List& packet);

  std::map<Peer, Visitor> _visitors;
  std::map<std::string, std::unique_ptr<ServedRoom>> _rooms;
  std::unique_ptr<Groups> _groups;
};
