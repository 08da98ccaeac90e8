/*
 * Keeps the seats of one room and tells the players in them what happens. `RoomServer` places and
 * vacates players, and messages go back through it to each seat that has a peer. A seat without
 * one is a kept place: it gets no messages and can't be chosen as the next master, but it holds
 * its actor number until `DropLatePlaces` erases it.
 */
#include "local/rooms/ServedRoom.h"

#include "engine/net/RoomClient.h"
#include "local/rooms/RoomServer.h"

ServedRoom::ServedRoom(RoomServer& server, std::string name, Options options, Dictionary properties)
    : Name(std::move(name)),
      Rules(options),
      Properties(std::move(properties)),
      Server(server),
      _emptySince(server.Now()) {}

int64_t ServedRoom::Now() const { return Server.Now(); }
bool ServedRoom::HasPlayers() const {
  return std::ranges::any_of(Seats, [](const auto& seat) { return seat.second.IsHere(); });
}
bool ServedRoom::IsOver() const {
  // The time runs from the room's making, so one that nobody enters ends too. Empty since 5,000
  // with an `EmptyTime` of 10,000, it is over from 15,000 on.
  return !HasPlayers() && Rules.EmptyTime >= 0 && Now() >= _emptySince + Rules.EmptyTime;
}

Seat* ServedRoom::Find(int actorNr) {
  const auto found = Seats.find(actorNr);
  return found == Seats.end() ? nullptr : &found->second;
}
Seat* ServedRoom::FindPlayer(int player) {
  const auto found = std::ranges::find_if(Seats, [=](const auto& seat) { return seat.second.Player == player; });
  return found == Seats.end() ? nullptr : &found->second;
}

// ---------------------------------------------------------------- what players hear

static Value Parameters(const Value& content) { return Dictionary{{RoomClient::kContentKey, content}}; }

void ServedRoom::Tell(const Seat& to, uint8_t code, const Value& content) const {
  if (to.IsHere()) Server.Tell(to.Peer, code, Parameters(content));
}
void ServedRoom::TellAll(uint8_t code, const Value& content) const {
  for (const auto& [nr, seat] : Seats) Tell(seat, code, content);
}
void ServedRoom::TellOthers(const Seat& from, uint8_t code, const Value& content, bool reliable) const {
  for (const auto& [nr, seat] : Seats) {
    if (nr != from.ActorNr && seat.IsHere()) Server.Tell(seat.Peer, code, Parameters(content), from.ActorNr, reliable);
  }
}
void ServedRoom::Pass(RoomPacket kind, const List& content, int exceptFor, bool reliable) const {
  for (const auto& [nr, seat] : Seats) {
    if (nr != exceptFor && seat.IsHere()) Server.Packet(seat.Peer, kind, content, reliable);
  }
}

void ServedRoom::SetMaster(int actorNr) {
  // Nothing is sent when the master stays the same, or when nobody is left to be one.
  if (std::exchange(Master, actorNr) != actorNr && actorNr != 0) Pass(RoomPacket::MasterChanged, {actorNr});
}

Value ServedRoom::Describe(const Seat& seat) const {
  const ::Player* const player = Server.ThisWorld.FindNumber(seat.Player);
  return List{seat.ActorNr, player ? player->Keys["UserAlias"].Text() : "", seat.IsHere(), seat.Properties};
}

// ---------------------------------------------------------------- who comes and goes

Seat& ServedRoom::Place(int player) {
  if (Seat* const kept = FindPlayer(player)) return *kept;
  // Numbers start at 1, as 0 means nobody, and are not used twice: when actor 2 of 2 has gone for
  // good, the next is 3. Other seats stay where they are in the map, so references to them remain
  // valid.
  Seat& seat = Seats[++_lastActor];
  seat.ActorNr = _lastActor;
  seat.Player = player;
  return seat;
}

void ServedRoom::Vacate(Seat& seat, bool keepsPlace) {
  // Without a peer he no longer counts as here, so the calls below neither write to him nor make
  // him master. The room's `Leave` still sees the seat; after the erasure only the copied number
  // may be used.
  seat.Peer = 0;
  seat.LeftAt = Now();
  const int actorNr = seat.ActorNr;
  Pass(RoomPacket::PlayerLeft, {actorNr, keepsPlace}, actorNr);
  Leave(seat, keepsPlace);
  if (!keepsPlace) Seats.erase(actorNr);
  if (!HasPlayers()) _emptySince = Now();
  if (Master != actorNr) return;
  // The present player with the lowest number follows: if 1 leaves while 2 is away, it is 3.
  const auto next = std::ranges::find_if(Seats, [](const auto& other) { return other.second.IsHere(); });
  SetMaster(next == Seats.end() ? 0 : next->first);
}

void ServedRoom::DropLatePlaces() {
  if (Rules.PlayerTime < 0) return;
  std::erase_if(Seats, [this](const auto& seat) {
    // Somebody who left at 20,000 with a `PlayerTime` of 60,000 loses his place at 80,000.
    return !seat.second.IsHere() && Now() >= seat.second.LeftAt + Rules.PlayerTime;
  });
}
