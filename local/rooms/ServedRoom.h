#pragma once
#include <map>
#include <string>

#include "engine/net/PacketHost.h"
#include "engine/net/RoomCodec.h"
#include "engine/net/RoomPacket.h"

class RoomServer;

/// Somebody's place in a room. It can outlast his connection.
struct Seat {
  int ActorNr = 0;
  int Player = 0;              // his number in the world
  PacketHost::Peer Peer = 0;   // 0: he is away
  Dictionary Properties = {};  // what his client tells all others: "CurrentScene"
  int64_t LeftAt = 0;          // by the server's clock

  bool IsHere() const { return Peer != 0; }
};

/// A room as the server has it. By itself it only passes on what players raise; what is played in one derives from it.
///   struct Duel : ServedRoom { using ServedRoom::ServedRoom;  void Hear(Seat& from, uint8_t code, const Value&
///   content) override; };
class ServedRoom {
 public:
  struct Options {
    int MostPlayers = 0;  // 0: no limit
    /// Milliseconds that it lasts without players, and a place without its player; -1 for ever.
    int EmptyTime = 0, PlayerTime = 0;
    bool Visible = true;
  };

  ServedRoom(RoomServer& server, std::string name, Options options, Dictionary properties = {});
  virtual ~ServedRoom() = default;
  ServedRoom(const ServedRoom&) = delete;

  // ---- what a derived room decides. All of it runs with the world's lock.
  /// 0, or why the player can't come in: see `RoomRefusal`.
  virtual int Refuses(int /*player*/) const { return 0; }
  /// A player is in, and has been told so. `returned`: he had this place already.
  virtual void Enter(Seat&, bool /*returned*/) {}
  /// A player has gone. He may return as long as the room keeps his place.
  virtual void Leave(Seat&, bool /*keepsPlace*/) {}
  /// A player has raised an event. Numbers are finite, all else can be anything.
  virtual void Hear(Seat& from, uint8_t code, const Value& content) { TellOthers(from, code, content); }
  /// What a player tells of a unit again and again: its view, and the values as he has written them. False: others
  /// don't hear of it.
  virtual bool HearState(Seat& /*from*/, int /*view*/, StateStream /*state*/) { return true; }
  /// Whether the player has a place here that he can still take. Perhaps he has never heard of it.
  virtual bool Awaits(int /*player*/) const { return false; }
  /// Whether a player can hand over to another one as the master.
  virtual bool AcceptsMaster(int /*actorNr*/) const { return true; }
  /// Some 100 times a second.
  virtual void Step() {}
  /// Whether the room ends. By default it does when it was empty for long enough.
  virtual bool IsOver() const;

  // ---- for all rooms
  /// Sends an event of the server's own. Players are "p" with their number in it, and the id that logs them in is never
  /// told.
  void Tell(const Seat& to, uint8_t code, const Value& content) const;
  void TellAll(uint8_t code, const Value& content) const;
  /// Sends an event as a player's: the others hear who it was.
  void TellOthers(const Seat& from, uint8_t code, const Value& content, bool reliable = true) const;
  void SetMaster(int actorNr);
  Seat* Find(int actorNr);
  Seat* FindPlayer(int player);
  bool HasPlayers() const;

  const std::string Name;
  const Options Rules;
  Dictionary Properties;
  std::map<int, Seat> Seats;  // by actor number
  int Master = 0;             // the actor who decides for all that no player flies; 0: nobody is there

 protected:
  /// Milliseconds.
  int64_t Now() const;

  RoomServer& Server;

 private:
  friend class RoomServer;
  void Pass(RoomPacket kind, const List& content, int exceptFor = 0, bool reliable = true) const;
  Value Describe(const Seat& seat) const;
  /// The place that was kept for the player, or a new one.
  Seat& Place(int player);
  void Vacate(Seat& seat, bool keepsPlace);
  void DropLatePlaces();

  int64_t _emptySince;
  int _lastActor = 0;
};
