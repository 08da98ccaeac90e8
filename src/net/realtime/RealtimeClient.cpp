#include "net/realtime/RealtimeClient.h"

#include "engine/net/Threads.h"
#include "engine/text/Pattern.h"
#include "net/realtime/RealtimeClientHandler.h"
#include "net/realtime/RealtimePlugin.h"
#include "net/realtime/RealtimePluginServer.h"
#include "server/calls/Credential.h"
#include "server/player/UserProfile.h"

constexpr float kPatience = 10;  // seconds

Ref<RoomClient> RealtimeClient::Rooms() {
  static const auto rooms = New<RoomClient>();
  return rooms;
}
void RealtimeClient::Disconnect() { Rooms()->Disconnect(); }
std::string RealtimeClient::UserId(int player) { return "p" + std::to_string(player); }
std::string RealtimeClient::UserId() { return UserId(UserProfile::Inst()->id); }
void RealtimeClient::TakeTicket(const Dictionary& reply) {
  if (const Value* tickets = reply.Find("Tickets")) Rooms()->Ticket = Ticket::Read(Credential::Open(*tickets)["Rooms"]);
}

// ---------------------------------------------------------------- waiting for what comes

/// A result that one of several events brings. The first one counts, and all of them are let go.
template <class T>
class Awaiting : public Object {
 public:
  template <class... A, class F>
  void When(Event<A...>& event, F then) {
    // The event keeps this object as long as it waits.
    const Action<A...> listener = [kept = Ref<Awaiting>(this), then](A... arguments) { then(arguments...); };
    event += listener;
    _leave.push_back([&event, listener] { event -= listener; });
  }
  void GiveUpWith(T result) { _patience = Task::Run(WaitInVain(result)); }
  void Finish(T result) {
    const Ref<Awaiting> kept = this;
    for (const auto& leave : std::exchange(_leave, {})) leave();
    if (_patience) std::exchange(_patience, nullptr)->Stop();
    _answer = nullptr;
    Result.Set(result);
  }

  Promise<T> Result;

 private:
  Routine WaitInVain(T result) {
    co_await RealSeconds(kPatience);
    Finish(result);
  }

  std::vector<std::function<void()>> _leave;
  TaskHandle _patience;
  std::shared_ptr<Awaited> _answer = std::make_shared<Awaited>();
};

// ---------------------------------------------------------------- groups

static uint8_t CodeOf() { return 0; }
static uint8_t CodeOf(uint8_t code) { return code; }

/// `send` gives whether the request has gone out.
template <class Send, class... News, class... Code>
static Future<GroupResult> Ask(Send send, Event<News...>& success, Event<Code...>& failure) {
  const auto answer = New<Awaiting<GroupResult>>();
  const GroupResult lost{false, GroupResult::NotConnected};
  answer->When(success, [answer = answer.Get()](News...) { answer->Finish({true, 0}); });
  answer->When(failure, [answer = answer.Get()](Code... code) { answer->Finish({false, CodeOf(code...)}); });
  answer->When(RealtimePlugin::OnClientStateChangedEvent, [=, answer = answer.Get()](RoomState) {
    if (!RealtimeClient::Rooms()->Connected()) answer->Finish(lost);
  });
  answer->GiveUpWith(lost);
  if (!send()) answer->Finish(lost);
  return answer->Result;
}
static bool Succeeded(const GroupResult& result) { return result.Success; }

using Plugin = RealtimePlugin;

Future<GroupResult> RealtimeClient::CreatGroupAsync(const std::string& groupId, uint8_t maxPlayerCount,
                                                    const DictionaryRef& groupProperties,
                                                    const DictionaryRef& playerProperties) {
  return Ask([&] { return Plugin::CreateGroup(groupId, maxPlayerCount, groupProperties, playerProperties); },
             Plugin::OnJoinGroupEvent, Plugin::OnFailedJoinGroupEvent);
}
Future<GroupResult> RealtimeClient::JoinGroupAsync(const std::string& groupId, const DictionaryRef& playerProperties) {
  return Ask([&] { return Plugin::JoinGroup(groupId, playerProperties); }, Plugin::OnJoinGroupEvent,
             Plugin::OnFailedJoinGroupEvent);
}
Future<bool> RealtimeClient::LeaveGroupAsync() {
  return Ask(&Plugin::LeaveGroup, Plugin::OnLeaveGroupEvent, Plugin::OnFailedLeaveGroupEvent).Then(Succeeded);
}
Future<bool> RealtimeClient::ChangeOpinionAsync(bool agree) {
  return Ask([=] { return Plugin::ChangeOpinion(agree); }, Plugin::OnChangeOpinionEvent,
             Plugin::OnFailedChangeOpinionEvent)
      .Then(Succeeded);
}
Future<GroupResult> RealtimeClient::StartMatchAsync() {
  return Ask(&Plugin::StartMatch, Plugin::OnStartMatchEvent, Plugin::OnFailedStartMatchEvent);
}
Future<bool> RealtimeClient::CancelMatchAsync() {
  return Ask(&Plugin::CancelMatch, Plugin::OnCancelMatchEvent, Plugin::OnFailedCancelMatchEvent).Then(Succeeded);
}
Future<bool> RealtimeClient::RemovePlayerAsync(const std::string& userId) {
  return Ask([&] { return Plugin::RemovePlayer(userId); }, Plugin::OnPlayerLevelGroupEvent, Plugin::OnDismissGroupEvent)
      .Then(Succeeded);
}

// ---------------------------------------------------------------- rooms

/// `send` gives whether the request has gone out.
template <class Send>
static Future<bool> Enter(Send send) {
  const auto answer = New<Awaiting<bool>>();
  answer->When(Plugin::OnClientStateChangedEvent, [answer = answer.Get()](RoomState) {
    const auto rooms = RealtimeClient::Rooms();
    const RoomState state = rooms->State();
    // A player who is refused is back outside.
    if (state == RoomState::InRoom || state == RoomState::OnMaster || rooms->Idle())
      answer->Finish(state == RoomState::InRoom);
  });
  if (!send()) answer->Finish(false);
  return answer->Result;
}

Future<bool> RealtimeClient::CreatRoomAsync(const std::optional<std::string>& roomName, const RoomOptions& options) {
  return Enter([&] { return Rooms()->CreateRoom(roomName, options); });
}
Future<bool> RealtimeClient::JoinRandomRoomAsync(const std::string& filter) {
  return Enter([&] { return Rooms()->JoinRandomRoom(filter); });
}
Future<bool> RealtimeClient::JoinRoomAsync(const std::string& roomName) {
  return Enter([&] { return Rooms()->JoinRoom(roomName); });
}
Future<bool> RealtimeClient::RejoinRoomAsync(const std::string& roomName, bool rejoinOnly) {
  return Enter([&] { return Rooms()->RejoinRoom(roomName, rejoinOnly); });
}

// ---------------------------------------------------------------- the connection

/// One step towards a server, from whatever state there is. Gives whether we are there, or nothing as long as it takes.
static std::optional<bool> Approach(const std::string& address, int port, bool& mayConnect) {
  const auto rooms = RealtimeClient::Rooms();
  const auto wait = [](bool sent) { return sent ? std::nullopt : std::optional(false); };
  if (rooms->Idle()) return wait(std::exchange(mayConnect, false) && rooms->Connect(address, port));
  if (rooms->State() == RoomState::InRoom) return wait(rooms->LeaveRoom(true));
  if (rooms->State() != RoomState::OnMaster) return {};
  if (rooms->MasterAddress() == address + ":" + std::to_string(port)) return true;
  mayConnect = true;
  rooms->Disconnect();
  return {};
}

Future<bool> RealtimeClient::ConnectToRealtimeAsync(const std::string& serverAddress, int port) {
  const auto answer = New<Awaiting<bool>>();
  const auto mayConnect = std::make_shared<bool>(true);
  const auto step = [=, answer = answer.Get()] {
    if (const auto result = Approach(serverAddress, port, *mayConnect)) answer->Finish(*result);
  };
  answer->When(Plugin::OnClientStateChangedEvent, [=](RoomState) { step(); });
  answer->GiveUpWith(false);  // the player can't touch anything meanwhile
  step();
  return answer->Result;
}

/// Runs `next` once there is a connection.
template <class Next>
static auto Behind(const Future<bool>& connected, Next next) {
  using Result = decltype(next());
  return connected.Then([=](bool isThere) -> Result {
    if (isThere) return next();
    if constexpr (std::is_same_v<Result, Future<bool>>) {
      return false;
    } else {
      return GroupResult{false, GroupResult::NotConnected};
    }
  });
}

Future<GroupResult> RealtimeClient::ConnectToRealtimeAndCreateGroupAsync(const std::string& serverAddress, int port,
                                                                         const std::string& groupId,
                                                                         uint8_t maxPlayerCount,
                                                                         const DictionaryRef& groupProperties,
                                                                         const DictionaryRef& playerProperties) {
  if (Plugin::Group) return GroupResult{false, GroupResult::NotConnected};  // on the way elsewhere he would lose it
  return Behind(ConnectToRealtimeAsync(serverAddress, port),
                [=] { return CreatGroupAsync(groupId, maxPlayerCount, groupProperties, playerProperties); });
}
Future<GroupResult> RealtimeClient::ConnectToRealtimeAndCreateGroupAndStartMatchAsync(
    const std::string& serverAddress, int port, const std::string& groupId, uint8_t maxPlayerCount,
    const DictionaryRef& groupProperties, const DictionaryRef& playerProperties) {
  return ConnectToRealtimeAndCreateGroupAsync(serverAddress, port, groupId, maxPlayerCount, groupProperties,
                                              playerProperties)
      .Then([](const GroupResult& created) {
        return created.Success ? StartMatchAsync() : Future<GroupResult>(created);
      });
}
Future<GroupResult> RealtimeClient::ConnectToRealtimeAndJoinGroupAsync(const std::string& serverAddress, int port,
                                                                       const std::string& groupId,
                                                                       const DictionaryRef& playerProperties) {
  return Behind(ConnectToRealtimeAsync(serverAddress, port), [=] { return JoinGroupAsync(groupId, playerProperties); });
}

Future<bool> RealtimeClient::ConnectToRealtimeAndCreateRoomAsync(const std::string& serverAddress, int port,
                                                                 const std::optional<std::string>& roomName,
                                                                 const RoomOptions& options) {
  static const Pattern named("^\\{?[0-9a-fA-F]{8}(-[0-9a-fA-F]{4}){3}-[0-9a-fA-F]{12}\\}?$");
  const auto room = Rooms()->Current;
  if (room && (roomName ? room->Name == *roomName : named.Matches(room->Name))) return true;
  return Behind(ConnectToRealtimeAsync(serverAddress, port), [=] { return CreatRoomAsync(roomName, options); });
}
static Future<bool> TryFilters(const std::vector<std::string>& filters, size_t next,
                               const std::optional<std::string>& roomName, const RoomOptions& options) {
  if (next == filters.size()) return RealtimeClient::CreatRoomAsync(roomName, options);
  return RealtimeClient::JoinRandomRoomAsync(filters[next]).Then([=](bool joined) {
    return joined ? Future<bool>(true) : TryFilters(filters, next + 1, roomName, options);
  });
}
Future<bool> RealtimeClient::ConnectToRealtimeAndJoinRandomOrCreateRoomAsync(const std::string& serverAddress, int port,
                                                                             const std::vector<std::string>& filters,
                                                                             const std::optional<std::string>& roomName,
                                                                             const RoomOptions& options) {
  if (filters.empty() || filters.size() > 3) {
    Log::Error("sqlLobbyFilters is Null or Count Not Correct");
    return false;
  }
  return Behind(ConnectToRealtimeAsync(serverAddress, port), [=] { return TryFilters(filters, 0, roomName, options); });
}
Future<bool> RealtimeClient::ConnectToRealtimeAndRejoinRoomAsync(const std::string& serverAddress, int port,
                                                                 const std::string& roomName, bool rejoinOnly) {
  return Behind(ConnectToRealtimeAsync(serverAddress, port), [=] { return RejoinRoomAsync(roomName, rejoinOnly); });
}
Future<bool> RealtimeClient::ConnectToRealtimeAndJoinRoomAsync(const std::string& serverAddress, int port,
                                                               const std::string& roomName) {
  return Behind(ConnectToRealtimeAsync(serverAddress, port), [=] { return JoinRoomAsync(roomName); });
}

// ---------------------------------------------------------------- battles

void RealtimeClient::RaiseEvent(uint8_t eventCode, const Value& content, bool reliable) {
  if (!Rooms()->Offline) {
    Rooms()->Raise(eventCode, content, reliable);
    if (RealtimeClientHandler::Exist()) RealtimeClientHandler::Inst()->Dispatch();
  } else if (RealtimePluginServer::Exist()) {
    RealtimePluginServer::Inst()->RaiseEvent(eventCode, content);
  }
}
int RealtimeClient::ServerTimestamp() { return Rooms()->ServerTime(); }
bool RealtimeClient::IsMasterClient() { return Rooms()->IsMaster(); }
void RealtimeClient::SetCustomProperty(const std::string& name, const Value& value) {
  Rooms()->SetProperty(name, value);
}
