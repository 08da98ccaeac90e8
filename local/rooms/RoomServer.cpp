/*
 * Turns the packets of connections into actions on groups and rooms, and answers through `Send`.
 * `Admit` ties a connection to a player; `Hear` counts and decodes its packets, and `Take` hands
 * them to the groups, to the visitor's room, or to `Enter` and `Leave`. A visitor points to his
 * room and finds his seat there by actor number, while the seat holds his peer, so both sides must
 * change together. `Step` has to be called regularly, since it moves groups and rooms on and
 * deletes the rooms that have ended.
 */
#include "local/rooms/RoomServer.h"

#include "engine/asset/Identifiers.h"
#include "engine/net/RoomClient.h"
#include "engine/text/Text.h"
#include "engine/type/Error.h"
#include "engine/type/Log.h"
#include "local/Crowd.h"
#include "local/rooms/Groups.h"
#include "local/rooms/RoomFilter.h"
#include "net/realtime/CloudMsgKey.h"
#include "net/realtime/EventCode.h"
#include "net/realtime/group/GroupEventCode.h"
#include "net/realtime/group/ParameterKey.h"

using Realtime::EventCode, Realtime::GroupEventCode;

constexpr size_t kLongestPacket = 16 << 10;
constexpr int kMostPackets = 500;  // a second
constexpr int kMostFaults = 100;
constexpr int kLongestEmpty = 10'000;  // nobody fills the memory with rooms

RoomServer::RoomServer(World& world, uint32_t seed)
    : ThisWorld(world), Random(seed), _groups(std::make_unique<Groups>(*this)) {}
RoomServer::~RoomServer() = default;

int RoomServer::CountPlayers() const {
  return static_cast<int>(std::ranges::count_if(_visitors, [](const auto& entry) { return entry.second.Player != 0; }));
}
bool RoomServer::KeepsSeats() const {
  return std::ranges::any_of(_rooms, [](const auto& room) { return !room.second->Seats.empty(); });
}
void RoomServer::Invite(int player, const std::string& group, int seat) { _groups->Expect(player, group, seat); }
void RoomServer::InviteByFriend(int player) { _groups->InviteByFriend(player); }

// ---------------------------------------------------------------- what clients send

/// Adds changes to what a player tells of himself. A player who comes later gets that of all others in one packet, so
/// it must not be long.
static Dictionary Merge(Dictionary own, const Dictionary& changes) {
  constexpr size_t kMost = 4 << 10;
  for (const auto& [name, value] : changes) own.Set(name, value);
  const Value player = List{own}, players = List{player};  // nested as in that packet
  if (EncodeValue(List{players}).size() > kMost) throw Error("Nobody has so much to tell of himself.");
  return own;
}

void RoomServer::Admit(Peer peer, int player) {
  // The old connection goes first, so that no two visitors have the same player. Its room may keep
  // the seat, which `Enter` then finds by the player's number.
  EndConnection(player);
  _visitors[peer].Player = player;
}
void RoomServer::EndConnection(int player) {
  const auto last = std::ranges::find(_visitors, player, [](const auto& entry) { return entry.second.Player; });
  if (last == _visitors.end()) return;
  const Peer old = last->first;
  // This erases the visitor before the connection closes, so if `Forget` is called again for this
  // peer, it finds nobody and returns.
  Forget(old);
  Close(old);
}

void RoomServer::Hear(Peer from, const std::string& bytes) {
  Visitor& visitor = _visitors[from];
  const int64_t second = Now() / 1000;
  // `exchange` stores the new second and yields the old one for the comparison. Seconds are fixed,
  // not sliding: packets at 12,998 and 12,999 ms count as 1 and 2, and one at 13,000 ms starts
  // again at 1.
  visitor.Packets = std::exchange(visitor.Second, second) == second ? visitor.Packets + 1 : 1;
  try {
    if (bytes.size() > kLongestPacket) throw Error("It is too long.");
    Take(from, visitor, DecodeValue(bytes).Items());
  } catch (const std::exception& error) {
    // Whatever is thrown while a packet is decoded or handled costs one fault and leaves the
    // connection open. Faults add up as long as it lasts: 100 are borne, and the 101st ends it
    // below.
    visitor.Faults++;
    Log::Warning(Format("A packet of player {0} is dropped: {1}", visitor.Player, error.what()));
  }
  if (visitor.Packets <= kMostPackets && visitor.Faults <= kMostFaults) return;
  Log::Warning(Format("Player {0} sends too much that nobody can use, and is disconnected.", visitor.Player));
  // `visitor` refers into the map and is gone after this line, so the log has to come before it.
  Forget(from);
  Close(from);
}

void RoomServer::Take(Peer from, Visitor& visitor, const List& packet) {
  const auto kind = static_cast<RoomPacket>(packet.at(0).As<uint8_t>());
  if (visitor.Player == 0) throw Error("Nobody is logged in.");
  // Null when he is in no room, or his room has no seat of that number. The cases below then
  // change nothing, but a client that leaves still gets its `Left`.
  Seat* const seat = visitor.Room ? visitor.Room->Find(visitor.ActorNr) : nullptr;
  switch (kind) {
    case RoomPacket::Login:
      return Packet(from, RoomPacket::Welcome, {});
    case RoomPacket::Time:
      // The client's own number goes back beside the server's clock, so the client can tell which
      // question this answers.
      return Packet(from, kind, {packet.at(1).As<double>(), Now()});
    case RoomPacket::Enter:
      return Enter(from, visitor, packet);
    case RoomPacket::Leave:
      if (seat) Leave(visitor, packet.at(1).As<bool>());
      return Packet(from, RoomPacket::Left, {});
    case RoomPacket::Raise: {
      const auto code = packet.at(1).As<uint8_t>();
      if (GroupEventCode::Has(code)) {
        _groups->Hear(from, visitor, code, packet.at(2).Entries());
        // The player was away when his battle was found, or has lost it, and would look for another one.
        if (const ServedRoom* const battle = visitor.Room ? nullptr : FindAwaiting(visitor.Player))
          Tell(from, GroupEventCode::StartGame, Dictionary{{ParameterKey::RoomName, battle->Name}});
        return;
      }
      if (seat) visitor.Room->Hear(*seat, code, packet.at(2));
      return;
    }
    case RoomPacket::States:
      if (seat) PassStates(*visitor.Room, *seat, packet);
      return;
    case RoomPacket::Property:
      if (!seat) return;
      // `Merge` works on a copy and throws before the assignment, so changes that are too long
      // leave the seat as it was, and nobody hears of them. The others get only the changes; a
      // player who comes later gets the merged whole from `Describe`.
      seat->Properties = Merge(seat->Properties, packet.at(1).Entries());
      return visitor.Room->Pass(RoomPacket::PlayerProperties, {seat->ActorNr, packet[1]}, seat->ActorNr);
    case RoomPacket::Master: {
      const int next = packet.at(1).As<int>();
      const Seat* const chosen = seat ? visitor.Room->Find(next) : nullptr;
      // A place that is merely kept for an absent player can't become the master.
      if (chosen && chosen->IsHere() && visitor.Room->AcceptsMaster(next)) visitor.Room->SetMaster(next);
      return;
    }
    default:
      throw Error("Clients don't send that.");
  }
}

// Passes on only the views that the sender may move. After the packet's kind come two numbers that
// go on unchanged, then pairs of view and state; a last view without its state is ignored.
void RoomServer::PassStates(ServedRoom& room, Seat& seat, const List& packet) {
  List passed{packet.at(1).As<int>(), packet.at(2).As<int>()};
  for (size_t i = 3; i + 1 < packet.size(); i += 2) {
    // View numbers are dealt out in blocks: with blocks of N, views 2N to 3N-1 belong to actor 2.
    // Those below N belong to nobody in particular, and the master speaks for them.
    const int view = packet[i].As<int>(), owner = view / RoomClient::kViewsOfPlayer;
    const auto state = packet[i + 1].As<std::string>();
    const bool isOwn = owner == 0 ? room.Master == seat.ActorNr : owner == seat.ActorNr;
    if (!isOwn || !room.HearState(seat, view, StateStream(state))) continue;
    passed.push_back(view);
    passed.push_back(packet[i + 1]);
  }
  // The two numbers alone are not worth a packet. It goes unreliably, since states are told again
  // and again and the next one makes up for a lost one.
  if (passed.size() > 2) room.Pass(RoomPacket::States, passed, seat.ActorNr, false);
}

// ---------------------------------------------------------------- what clients hear

void RoomServer::Tell(Peer to, uint8_t code, const Value& parameters, int sender, bool reliable) const {
  if (_visitors.contains(to)) Packet(to, RoomPacket::Event, {code, parameters, sender}, reliable);
}
void RoomServer::Packet(Peer to, RoomPacket kind, List content, bool reliable) const {
  // The kind comes first, just where `Take` looks for it in the packets of clients.
  content.insert(content.begin(), static_cast<uint8_t>(kind));
  Send(to, EncodeValue(content), reliable);
}

// ---------------------------------------------------------------- rooms

ServedRoom* RoomServer::FindRoom(const std::string& name) const {
  const auto found = _rooms.find(name);
  return found == _rooms.end() ? nullptr : found->second.get();
}
ServedRoom* RoomServer::FindAwaiting(int player) const {
  const auto found = std::ranges::find_if(_rooms, [=](const auto& room) { return room.second->Awaits(player); });
  return found == _rooms.end() ? nullptr : found->second.get();
}
void RoomServer::Open(std::unique_ptr<ServedRoom> room) {
  // If the name is taken, `try_emplace` moves nothing: the standing room stays, and the new one is
  // deleted with the parameter.
  if (!_rooms.try_emplace(room->Name, std::move(room)).second) throw ArgumentError("There is such a room already.");
}

// For `JoinRandom`, `name` is the filter, and the first room that fits in the order of names is
// taken. Otherwise it is a room's name. Null means that there is no such room, which `Refuse`
// turns into a refusal.
ServedRoom* RoomServer::Choose(EnterRoom how, std::string name, const Dictionary& options, bool& isNew) {
  if (how == EnterRoom::JoinRandom) {
    const auto fits = [&](const auto& room) {
      // Kept places count as taken, so a player who is away can't lose his to a stranger.
      const bool isFull = room.second->Rules.MostPlayers > 0 &&
                          std::cmp_greater_equal(room.second->Seats.size(), room.second->Rules.MostPlayers);
      return room.second->Rules.Visible && !isFull && Fits(name, room.second->Properties);
    };
    const auto found = std::ranges::find_if(_rooms, fits);
    return found == _rooms.end() ? nullptr : found->second.get();
  }
  ServedRoom* const found = FindRoom(name);
  isNew = how == EnterRoom::Create || (how == EnterRoom::JoinOrCreate && !found);
  if (!isNew || found) return found;
  if (name.empty()) name = NewIdentifier();
  constexpr int kMostPlayers = 200;  // see `Merge`
  // A client's wishes are cut to bounds: 8 players stay 8, but 500, 0 or -1 become 200. An empty
  // time of 60,000 becomes 10,000, and -1, which would mean for ever, becomes 0.
  const int most = options.Get<int>("most");
  Open(std::make_unique<ServedRoom>(
      *this, name,
      ServedRoom::Options{.MostPlayers = most > 0 ? std::min(most, kMostPlayers) : kMostPlayers,
                          .EmptyTime = std::clamp(options.Get<int>("emptyTime"), 0, kLongestEmpty),
                          .PlayerTime = options.Get<int>("playerTime"),
                          .Visible = options.Get<bool>("visible")},
      options["properties"].Entries()));
  return FindRoom(name);
}

/// 0, or why the player can't come in: see `RoomRefusal`.
int RoomServer::Refuse(const Visitor& visitor, ServedRoom* room, EnterRoom how) {
  if (!room) return RoomRefusal::Unknown;
  // This comes before the other checks, so a player whose place is kept gets back in even when all
  // seats are taken, as with 4 of 4.
  if (room->FindPlayer(visitor.Player)) return 0;
  if (how == EnterRoom::Return) return RoomRefusal::NoPlace;
  if (const int refusal = room->Refuses(visitor.Player)) return refusal;
  const int most = room->Rules.MostPlayers;
  return most > 0 && std::cmp_greater_equal(room->Seats.size(), most) ? RoomRefusal::Full : 0;
}

void RoomServer::Enter(Peer from, Visitor& visitor, const List& packet) {
  const int request = packet.at(1).As<int>();
  const auto how = static_cast<EnterRoom>(packet.at(2).As<uint8_t>());
  // Properties that are too long throw here, while he is still in his old room.
  const Dictionary &options = packet.at(4).Entries(), properties = Merge({}, packet.at(5).Entries());
  // If he enters the same room again, this vacates his seat first. With a `PlayerTime` other than
  // 0 he gets the same seat back below; with 0 it is erased, and he gets a new actor number.
  if (visitor.Room) Leave(visitor, true);
  bool isNew = false;
  const auto name = packet.at(3).As<std::string>();
  // Checked here because `Choose` would return the standing room, and he would join it instead of
  // being refused.
  const bool isTaken = how == EnterRoom::Create && FindRoom(name);
  ServedRoom* const room = isTaken ? nullptr : Choose(how, name, options, isNew);
  if (const int refusal = isTaken ? RoomRefusal::Exists : Refuse(visitor, room, how)) {
    return Packet(from, RoomPacket::NoEntry, {request, refusal, "The room is not open to this player."});
  }

  // To be asked before `Place`, after which he has a seat in any case.
  const bool returned = room->FindPlayer(visitor.Player);
  Seat& seat = room->Place(visitor.Player);
  seat.Peer = from;
  seat.Properties = properties;
  visitor.Room = room;
  visitor.ActorNr = seat.ActorNr;
  // Set directly rather than by `SetMaster`, which would announce it: he learns of it from the
  // `Entered` packet below.
  if (room->Master == 0) room->Master = seat.ActorNr;
  List players;
  for (const auto& [nr, other] : room->Seats) players.push_back(room->Describe(other));
  Packet(from, RoomPacket::Entered,
         {request, isNew, seat.ActorNr, room->Name, room->Properties, room->Master, players});
  // Others hear of him only after he has got the whole list, and the room's own `Enter` comes
  // last, so what it sends reaches a client that has been told where it is.
  room->Pass(RoomPacket::PlayerJoined, {room->Describe(seat)}, seat.ActorNr);
  room->Enter(seat, returned);
  // The player may have asked for another battle while this one was found. Nobody can fly two.
  _groups->Leave(from);
}

void RoomServer::Leave(Visitor& visitor, bool keepsPlace) {
  ServedRoom* const room = std::exchange(visitor.Room, nullptr);
  if (Seat* const seat = room ? room->Find(visitor.ActorNr) : nullptr) {
    // A room with a `PlayerTime` of 0 keeps no place, even if the client asks for it; -1 does keep
    // it.
    room->Vacate(*seat, keepsPlace && room->Rules.PlayerTime != 0);
  }
}

void RoomServer::Forget(Peer peer) {
  const auto found = _visitors.find(peer);
  if (found == _visitors.end()) return;
  _groups->Forget(peer);
  Leave(found->second, true);
  _visitors.erase(peer);
}

/// A room that fails ends, so the others go on.
static bool IsAtItsEnd(ServedRoom& room) {
  try {
    room.Step();
    return room.IsOver();
  } catch (const std::exception& error) {
    Log::Exception(error, "A room has failed.");
    return true;
  }
}

void RoomServer::Step() {
  _groups->Step();
  for (auto next = _rooms.begin(); next != _rooms.end();) {
    // `next` moves on before the room can be erased, which would make its iterator invalid.
    const auto room = next++;
    room->second->DropLatePlaces();
    if (!IsAtItsEnd(*room->second)) continue;
    // Visitors hold plain pointers to the room, so these have to be cleared before it is deleted.
    for (auto& [peer, visitor] : _visitors) {
      if (visitor.Room != room->second.get()) continue;
      visitor.Room = nullptr;
      Packet(peer, RoomPacket::Left, {});
    }
    _rooms.erase(room);
  }
}
