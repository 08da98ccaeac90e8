#include "engine/net/RoomClient.h"

#include "engine/object/Clock.h"
#include "engine/object/Frame.h"

static std::vector<RoomClient*> clients;

Ref<RoomPlayer> Room::Find(int actorNr) const {
  const auto found = Players.find(actorNr);
  return found == Players.end() ? nullptr : found->second;
}

RoomClient::RoomClient()
    : Authentication(std::make_shared<Dictionary>()), LocalProperties(std::make_shared<Dictionary>()) {
  static const bool joined = (Frame::Join(Frame::Place::Replies, &RoomClient::DeliverAll), true);
  static_cast<void>(joined);
  clients.push_back(this);
}
RoomClient::~RoomClient() { std::erase(clients, this); }

// ---------------------------------------------------------------- notices

void RoomClient::DeliverAll() {
  const auto all = clients;
  for (RoomClient* client : all) {
    if (std::ranges::find(clients, client) != clients.end()) client->Deliver();
  }
}
void RoomClient::Deliver() {
  const Ref<RoomClient> kept = this;
  while (!Paused && !_notices.empty() && _notices.front().Frame <= Clock::FrameCount()) {
    const Notice next = std::move(_notices.front());
    _notices.pop_front();
    next.Run();
  }
}
void RoomClient::Tell(std::function<void()> notice, int frames) {
  _notices.push_back({Clock::FrameCount() + frames, std::move(notice)});
}

// ---------------------------------------------------------------- the connection

bool RoomClient::Connect(std::string, int) {
  Offline = false;
  return NotBuilt("RoomClient.Connect");
}
void RoomClient::Disconnect() {
  if (!Current && _state != RoomState::Entering) return;
  EndRoom();
  _state = RoomState::Disconnected;
  Tell([this] { OnDisconnected(); });
}
bool RoomClient::Connected() const { return false; }
bool RoomClient::Idle() const { return true; }
RoomState RoomClient::State() const { return _state; }
std::optional<std::string> RoomClient::MasterAddress() const { return {}; }
int RoomClient::ServerTime() const { return static_cast<int>(static_cast<int64_t>(Clock::Real() * 1000)); }
void RoomClient::FetchServerTime() {
  if (!Offline) NotBuilt("RoomClient.FetchServerTime");
}
int RoomClient::Ping() const { return 0; }

// ---------------------------------------------------------------- rooms

bool RoomClient::CreateRoom(std::optional<std::string> name, RoomOptions options) {
  if (!Offline) return NotBuilt("RoomClient.CreateRoom");
  EndRoom();
  _state = RoomState::Entering;
  const auto room = New<Room>();
  room->Name = name.value_or("offline room");
  room->Properties = options.Properties;
  // Whoever looks at the state once a frame has to see the request.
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
bool RoomClient::JoinRoom(std::string) { return NotBuilt("RoomClient.JoinRoom"); }
bool RoomClient::JoinOrCreateRoom(std::string, RoomOptions) { return NotBuilt("RoomClient.JoinOrCreateRoom"); }
bool RoomClient::JoinRandomRoom(std::string) { return NotBuilt("RoomClient.JoinRandomRoom"); }
bool RoomClient::RejoinRoom(std::string, bool) { return NotBuilt("RoomClient.RejoinRoom"); }
bool RoomClient::ReconnectAndRejoin() { return NotBuilt("RoomClient.ReconnectAndRejoin"); }
bool RoomClient::LeaveRoom(bool) {
  if (!Current) return false;
  EndRoom();
  _state = RoomState::Created;
  return true;
}

/// Also one that is only on its way.
void RoomClient::EndRoom() {
  _request++;
  if (!Current) return;
  Current = nullptr;
  Local = nullptr;
  Tell([this] { OnLeftRoom(); });
}

bool RoomClient::IsMaster() const { return Current && Current->Master == Local; }
void RoomClient::SetMaster(const Ref<RoomPlayer>&) { NotBuilt("RoomClient.SetMaster"); }

// ---------------------------------------------------------------- events

bool RoomClient::Raise(uint8_t, Value, bool) {
  if (Offline) return Current != nullptr;  // there is nobody else
  return NotBuilt("RoomClient.Raise");
}
bool RoomClient::DeliverLocally(uint8_t code, Value parameters) {
  if (Received.Empty() || (Accepts && !Accepts(code, parameters, 0))) return false;
  Received(code, parameters, 0);
  return true;
}
void RoomClient::AddView(int, Component&) {
  if (!Offline) NotBuilt("RoomClient.AddView");
}
