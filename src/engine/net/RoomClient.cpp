#include "engine/net/RoomClient.h"

#include <cmath>

#include "engine/net/Network.h"
#include "engine/net/Threads.h"
#include "engine/object/Clock.h"
#include "engine/object/DeviceClock.h"
#include "engine/type/Log.h"

constexpr double kPatience = 10;  // seconds

Ref<RoomPlayer> Room::Find(int actorNr) const {
  const auto found = Players.find(actorNr);
  return found == Players.end() ? nullptr : found->second;
}

RoomClient::RoomClient()
    : Authentication(std::make_shared<Dictionary>()),
      LocalProperties(std::make_shared<Dictionary>()),
      _link([this](PacketHost::News news, const std::string& packet) { Hear(news, packet); }, [this] { Deliver(); }) {}

// ---------------------------------------------------------------- notices

void RoomClient::Deliver() {
  const Ref<RoomClient> kept = this;
  while (!Paused && !_notices.empty() && _notices.front().Frame <= Clock::FrameCount()) {
    const Notice next = std::move(_notices.front());
    _notices.pop_front();
    next.Run();
  }
  if (_entry && _entry->Latest < Clock::Real()) StayOutside(RoomRefusal::NoAnswer, "The server doesn't answer.");
  SendStates();  // of what the last frame has moved
  MoveStateTime();
  if (!_unsent.empty() && DeviceClock::Now() >= _nextSend) SendNow();
}
void RoomClient::Tell(std::function<void()> notice, int frames) {
  _notices.push_back({Clock::FrameCount() + frames, std::move(notice)});
}

// ---------------------------------------------------------------- the connection

bool RoomClient::Connect(std::string host, int port) {
  if (host.empty() || port <= 0 || port > 0xFFFF || !Idle() || !Ticket) return false;
  if (Offline) EndRoom();
  Offline = false;
  _address = host + ":" + std::to_string(port);
  _state = RoomState::Connecting;
  _connecting = std::make_shared<Awaited>();
  _link.Connect(host, port, std::make_shared<PacketSeal>(Ticket), Checksums);
  return true;
}

void RoomClient::Disconnect() {
  Paused = false;  // otherwise notices of the next room would never be delivered
  if (Idle() && !Current && _state != RoomState::Entering) return;
  SendNow();
  _link.Close();
  _isWelcome = _rejoins = false;
  _connecting = nullptr;
  EndRoom();
  _state = RoomState::Disconnected;
  Tell([this] { OnDisconnected(); });
}

bool RoomClient::Connected() const { return _isWelcome; }
bool RoomClient::Idle() const { return !_link.Current(); }
RoomState RoomClient::State() const { return _state; }
std::optional<std::string> RoomClient::MasterAddress() const {
  return _address.empty() ? std::nullopt : std::optional(_address);
}

static double OwnTime() { return DeviceClock::Now() * 1000; }
static int Wrapped(double time) {
  constexpr double kWraps = 1LL << 32;  // keeps the number in range, whatever time the server tells
  return static_cast<int>(static_cast<uint32_t>(static_cast<int64_t>(std::fmod(time, kWraps))));
}
int RoomClient::ServerTime() const { return Wrapped(OwnTime() + _clockOffset); }
void RoomClient::FetchServerTime() { Send(RoomPacket::Time, {OwnTime()}); }
/// The server's clock showed this time at some moment between question and answer: the less that took, the better we
/// know when. A slower answer than the best one counts only where it contradicts that: then one of the clocks was set.
void RoomClient::SetClock(double asked, double serverTime) {
  const double now = OwnTime(), took = now - asked, offset = serverTime - (asked + now) / 2;
  if (took > _clockTook && std::abs(offset - _clockOffset) <= (took + _clockTook) / 2) return;
  _clockOffset = offset;
  _clockTook = took;
}
int RoomClient::StateTime() const { return Wrapped(_stateTime); }
/// By the picture's own frame, and by what makes up for hangs within a second or two.
void RoomClient::MoveStateTime() {
  constexpr double kLeap = 1000;  // milliseconds: nobody sees what has happened in so long a time
  const double seconds = std::min(Clock::UnscaledFrame(), 1.f);
  _stateTime += seconds * 1000;
  const double behind = OwnTime() + _clockOffset - _stateTime;
  _stateTime += std::abs(behind) > kLeap ? behind : behind * seconds;
}
int RoomClient::Ping() const { return _link.Ping(); }

void RoomClient::Send(RoomPacket kind, List content, bool reliable) {
  if (Idle()) return;
  content.insert(content.begin(), static_cast<uint8_t>(kind));
  _unsent.emplace_back(EncodeValue(content), reliable);
  if (kind != RoomPacket::Raise || SendsPerSecond <= 0) SendNow();
}
void RoomClient::SendNow() {
  for (const auto& [packet, reliable] : _unsent) _link.Send(packet, reliable);
  _unsent.clear();
  _nextSend = DeviceClock::Now() + 1.0 / std::max(SendsPerSecond, 1);
}

void RoomClient::Hear(PacketHost::News news, const std::string& bytes) {
  const auto isStill = [this, heard = _link.Current()] { return _link.Current() == heard; };
  const Ref<RoomClient> kept = this;  // a handler may drop the last reference to this
  if (news == PacketHost::News::Opened) return Send(RoomPacket::Login, {Authentication});
  if (news == PacketHost::News::Closed) {
    const auto lose = [=, this] {
      if (!isStill()) return;
      if (bytes == PacketHost::LoginRefused) OnAuthenticationFailed(bytes);
      Lose(bytes);
    };
    return Tell(lose, 0);  // after the packets that have come before
  }
  const auto drop = [](const std::exception& error) {
    Log::Warning(std::string("A packet of the room server is dropped: ") + error.what());
  };
  try {
    const auto packet = DecodeValue(bytes).As<ListRef>();
    const auto kind = static_cast<RoomPacket>(packet->at(0).As<uint8_t>());
    if (kind == RoomPacket::Time) {  // no notice: it has to be right in pauses, too
      SetClock(packet->at(1).As<double>(), static_cast<double>(packet->at(2).As<int64_t>()));
      return;
    }
    const auto take = [=, this] {
      if (!isStill()) return;
      try {
        TakePacket(*packet);
      } catch (const std::exception& error) {
        drop(error);
      }
    };
    // Code that looks at the state once a frame has to see `Entering` first.
    const bool isAnswer = kind == RoomPacket::Entered || kind == RoomPacket::NoEntry;
    const int early = isAnswer && _entry ? _entry->Frame + 2 - Clock::FrameCount() : 0;
    Tell(take, std::max(early, 0));
  } catch (const std::exception& error) {
    drop(error);
  }
}

void RoomClient::TakePacket(const List& packet) {
  const auto actor = [&](size_t place) { return Current ? Current->Find(packet.at(place).As<int>()) : nullptr; };
  switch (static_cast<RoomPacket>(packet[0].As<uint8_t>())) {
    case RoomPacket::Welcome:
      return BeWelcome();
    case RoomPacket::Event: {
      const auto code = packet.at(1).As<uint8_t>();
      const int sender = packet.at(3).As<int>();
      if (!Accepts || Accepts(code, packet[2], sender)) Received(code, packet[2], sender);
      return;
    }
    case RoomPacket::States:
      return TakeStates(packet);
    case RoomPacket::Entered:
      return BeInside(packet);
    case RoomPacket::NoEntry:
      if (_entry && _entry->Number == packet.at(1).As<int>())
        StayOutside(packet.at(2).As<int>(), packet.at(3).As<std::string>());
      return;
    case RoomPacket::Left:
      if (Current) EndRoom();  // the room has closed
      if (_state == RoomState::Leaving || _state == RoomState::InRoom) _state = RoomState::OnMaster;
      return;
    case RoomPacket::PlayerJoined:
      if (Current) OnPlayerJoined(TakePlayer(*Current, packet.at(1).Items()));
      return;
    case RoomPacket::PlayerLeft:
      if (const auto player = actor(1)) {
        player->IsInactive = true;
        if (!packet.at(2).As<bool>()) Current->Players.erase(player->ActorNr);
        OnPlayerLeft(player);
      }
      return;
    case RoomPacket::MasterChanged:
      if (const auto player = actor(1); player && player != Current->Master) {
        Current->Master = player;
        OnMasterChanged(player);
      }
      return;
    case RoomPacket::RoomProperties:
      if (!Current) return;
      Merge(*Current->Properties, packet.at(1).Entries());
      return OnRoomProperties(packet[1].As<DictionaryRef>());
    case RoomPacket::PlayerProperties:
      if (const auto player = actor(1)) {
        Merge(*player->Properties, packet.at(2).Entries());
        OnPlayerProperties(player, packet[2].As<DictionaryRef>());
      }
      return;
    default:
      throw Error("There is no such packet.");
  }
}

void RoomClient::BeWelcome() {
  _connecting = nullptr;
  _isWelcome = true;
  _state = RoomState::OnMaster;
  Network::Note("rooms at " + _address, "");
  FetchServerTime();
  OnConnected();
  OnConnectedToMaster();
  if (std::exchange(_rejoins, false)) Enter(EnterRoom::Return, _lastRoom);
}

/// The connection has ended by itself, not by `Disconnect`.
void RoomClient::Lose(const std::string& cause) {
  Network::Note("rooms at " + _address, cause);
  _unsent.clear();
  _link.Close();
  const bool wasWelcome = std::exchange(_isWelcome, false);
  _connecting = nullptr;
  _rejoins = false;
  _state = RoomState::Disconnected;
  if (!wasWelcome) return OnConnectFailed(cause);
  EndRoom();
  Tell([this] { OnDisconnected(); });
  OnConnectionLost(cause);
}

// ---------------------------------------------------------------- into rooms

bool RoomClient::Enter(EnterRoom how, const std::string& name, const RoomOptions& options) {
  if (_state != RoomState::OnMaster) return false;
  _state = RoomState::Entering;
  _entry = {++_request, Clock::FrameCount(), Clock::Real() + kPatience, how, std::make_shared<Awaited>()};
  const Dictionary wanted{{"visible", options.Visible},         {"most", options.MostPlayers},
                          {"emptyTime", options.EmptyRoomTime}, {"playerTime", options.PlayerTime},
                          {"properties", options.Properties},   {"plugin", options.Plugin}};
  Send(RoomPacket::Enter, {_request, static_cast<uint8_t>(how), name, wanted, LocalProperties});
  return true;
}

bool RoomClient::CreateRoom(std::optional<std::string> name, RoomOptions options) {
  if (!Offline) return Enter(EnterRoom::Create, name.value_or(""), options);
  if (!Idle()) Disconnect();  // also a connection under way: it would lead out of this room again
  EndRoom();
  _state = RoomState::Entering;
  const auto room = New<Room>();
  room->Name = name.value_or("offline room");
  room->Properties = options.Properties;
  // Code that looks at the state once a frame has to see `Entering` first.
  const auto enter = [this, room, request = _request] {
    if (request != _request) return;
    Local = New<RoomPlayer>();
    Local->ActorNr = 1;
    Local->Properties = LocalProperties;
    room->Players[Local->ActorNr] = room->Master = Local;
    Current = room;
    _state = RoomState::InRoom;
    OnCreatedRoom();
    OnJoinedRoom();
  };
  Tell(enter, 2);
  return true;
}
bool RoomClient::JoinRoom(std::string name) { return Enter(EnterRoom::Join, name); }
bool RoomClient::JoinOrCreateRoom(std::string name, RoomOptions options) {
  return Enter(EnterRoom::JoinOrCreate, name, options);
}
bool RoomClient::JoinRandomRoom(std::string filter) { return Enter(EnterRoom::JoinRandom, filter); }
bool RoomClient::RejoinRoom(std::string name, bool onlyReturning) {
  return Enter(onlyReturning ? EnterRoom::Return : EnterRoom::Rejoin, name);
}
bool RoomClient::ReconnectAndRejoin() {
  const size_t colon = _address.rfind(':');
  if (_lastRoom.empty() || colon == _address.npos || _isWelcome) return false;
  // An earlier attempt may still be under way, and succeed.
  _rejoins = !Idle() || Connect(_address.substr(0, colon), std::stoi(_address.substr(colon + 1)));
  return _rejoins;
}

void RoomClient::BeInside(const List& packet) {
  if (!_entry || _entry->Number != packet.at(1).As<int>()) {  // too late
    // A newer request takes the player out of that room by itself. The place is kept, as he may try again.
    if (!_entry && !Current) Send(RoomPacket::Leave, {true});
    return;
  }
  const auto room = New<Room>();
  room->Name = packet.at(4).As<std::string>();
  room->Properties = std::make_shared<Dictionary>(packet.at(5).Entries());
  for (const Value& player : packet.at(7).Items()) TakePlayer(*room, player.Items());
  const auto own = room->Find(packet.at(3).As<int>());
  room->Master = room->Find(packet.at(6).As<int>());
  if (!own) throw Error("A room doesn't have us.");
  Current = room;
  Local = own;
  _entry.reset();
  if (room->Name != _lastRoom) _views.clear();  // a player who returns keeps the views
  _lastRoom = room->Name;
  _state = RoomState::InRoom;
  FetchServerTime();  // the other players are shown by it, and the last answer may have come late
  if (packet[2].As<bool>()) OnCreatedRoom();
  OnJoinedRoom();
}
void RoomClient::StayOutside(int code, const std::string& message) {
  const EnterRoom how = _entry->How;
  _entry.reset();
  _state = RoomState::OnMaster;
  (how == EnterRoom::Create       ? OnCreateFailed
   : how == EnterRoom::JoinRandom ? OnRandomJoinFailed
                                  : OnJoinFailed)(code, message);
}

bool RoomClient::LeaveRoom(bool keepPlace) {
  if (!Current) return false;
  EndRoom();
  _state = Offline ? RoomState::Created : RoomState::Leaving;
  Send(RoomPacket::Leave, {keepPlace});
  return true;
}

/// Leaves the room, or gives up the way into one.
void RoomClient::EndRoom() {
  _request++;
  _entry.reset();
  if (!Current) return;
  Current = nullptr;
  Local = nullptr;
  Tell([this] { OnLeftRoom(); });
}

// ---------------------------------------------------------------- the others in the room

Ref<RoomPlayer> RoomClient::TakePlayer(Room& room, const List& record) {
  const int actorNr = record.at(0).As<int>();
  const auto name = record.at(1).As<std::string>();
  const bool isHere = record.at(2).As<bool>();
  const auto properties = std::make_shared<Dictionary>(record.at(3).Entries());
  auto& player = room.Players[actorNr];
  if (!player) player = New<RoomPlayer>();  // a player who returns is the same object as before
  player->ActorNr = actorNr;
  player->NickName = name;
  player->IsInactive = !isHere;
  player->Properties = properties;
  return player;
}

bool RoomClient::IsMaster() const { return Current && Current->Master == Local; }
void RoomClient::SetMaster(const Ref<RoomPlayer>& player) {
  if (Current && player) Send(RoomPacket::Master, {player->ActorNr});
}

void RoomClient::Merge(Dictionary& properties, const Dictionary& changed) {
  for (const auto& [name, value] : changed) properties.Set(name, value);
}
void RoomClient::SetProperty(const std::string& name, const Value& value) {
  LocalProperties->Set(name, value);
  if (Current) Send(RoomPacket::Property, {Dictionary{{name, value}}});
}

// ---------------------------------------------------------------- events

bool RoomClient::Raise(uint8_t code, Value content, bool reliable) {
  if (Offline) return Current != nullptr;  // there is nobody else
  if (!_isWelcome) return false;
  Send(RoomPacket::Raise, {code, std::move(content)}, reliable);
  return true;
}
bool RoomClient::DeliverLocally(uint8_t code, Value parameters) {
  if (Received.Empty() || (Accepts && !Accepts(code, parameters, 0))) return false;
  Received(code, parameters, 0);
  return true;
}

// ---------------------------------------------------------------- states

void RoomClient::AddView(int id, Component& owner) {
  if (const auto state = dynamic_cast<StateOwner*>(&owner)) _views.insert_or_assign(id, View{&owner, state});
}

void RoomClient::SendStates() {
  if (_state != RoomState::InRoom || Idle() || DeviceClock::Now() < _nextStates) return;
  _nextStates = DeviceClock::Now() + 1.0 / std::max(StatesPerSecond, 1);
  List states{StateTime(), Ping()};
  for (auto view = _views.begin(); view != _views.end();) {
    if (!view->second.Owner) {
      view = _views.erase(view);
      continue;
    }
    const int player = view->first / kViewsOfPlayer;
    if (player == 0 ? IsMaster() : player == Local->ActorNr) {
      StateStream stream;
      view->second.State->WriteState(stream);
      if (!stream.Written().empty()) {
        states.push_back(view->first);
        states.push_back(stream.Written());
      }
    }
    ++view;
  }
  if (states.size() > 2) Send(RoomPacket::States, std::move(states), false);
}

void RoomClient::TakeStates(const List& packet) {
  const auto sentAt = static_cast<uint32_t>(packet.at(1).As<int>());
  const int ping = packet.at(2).As<int>();
  for (size_t i = 3; i + 1 < packet.size(); i += 2) {
    const auto view = _views.find(packet[i].As<int>());
    if (view == _views.end() || !view->second.Owner) continue;
    const auto state = packet[i + 1].As<std::string>();
    StateStream stream(state);
    try {
      view->second.State->ReadState(stream, sentAt, ping);
    } catch (const std::exception& error) {
      Log::Warning(std::string("A state is dropped: ") + error.what());
    }
  }
}
