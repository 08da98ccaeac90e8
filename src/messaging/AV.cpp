#include "messaging/AV.h"

#include "core/content/GameConfig.h"
#include "core/content/Loader.h"
#include "core/data/ToStringExt.h"
#include "core/time/TimeManager.h"
#include "engine/object/Frame.h"
#include "engine/object/Scene.h"
#include "engine/text/Text.h"
#include "engine/type/Log.h"
#include "messaging/Messages.h"
#include "server/calls/Credential.h"
#include "ui/pages/ConfirmPage.h"

static constexpr const char* kNobody = "IMClient is Null";

/// None while nobody is logged in or on his way in.
static Ref<MessageClient>& Client() {
  [[clang::no_destroy]] static Ref<MessageClient> client;
  return client;
}
/// How the game itself is known to the service.
static struct { std::string Id, Key; } application;
/// What logs the player in to the service. The game server gives it to him.
static Value& PlayersTicket() {
  [[clang::no_destroy]] static Value ticket;
  return ticket;
}
static Ref<AVParams> Params() { return Loader::SettingsOrDefaults<AVParams>("AVParams"); }

void AV::Awake() {
  RegisterMessages();
  KeepAcrossScenes(&Owner());
  if (Dispatcher) Instantiate(Dispatcher);
}
void AV::OnDestroy() { Logout(); }

// ---------------------------------------------------------------- the login

void AV::CreatClient(int id) {
  if (Client() && Client()->State() != MessageState::Offline) return;
  const std::string server = RealtimeServer();
  const size_t colon = server.rfind(':');
  const auto port = colon == server.npos ? std::nullopt : ParseNumber<int>(std::string_view(server).substr(colon + 1));
  if (!port) return Log::Warning("Nothing says where the messaging service is.");
  const std::string clientId = GetClientId(id);
  Log::Info("ClientId : " + clientId);
  const auto client = New<MessageClient>();
  client->Host = server.substr(0, colon);
  client->Port = *port;
  client->Certificate = Params()->Certificate;
  client->Ticket = PlayersTicket();
  client->ApplicationId = application.Id;
  client->ApplicationKey = application.Key;
  client->Received += [](const Ref<TypedMessage>& message) {
    if (ShowLog) Log::Info("OnMessageReceived : " + ToStringExt(ToValue(message)));
    OnMessageReceived(message);
  };
  client->Closed += &OnSessionClosed;
  client->Lost += [] {
    if (ShowLog) Log::Info("OnDisconnected : ");
  };
  client->Reconnected += [] {
    if (ShowLog) Log::Info("OnReconnected : ");
    OnReconnected();
  };
  Client() = client;
  client->Login(clientId, [clientId](const std::string& error) {
    if (error.empty()) Log::Info("Create Client Success : " + clientId);
  });
}

void AV::Logout() {
  if (const auto client = std::exchange(Client(), nullptr)) client->Logout();
}

void AV::Reconnect() {
  if (Client()) Client()->Reconnect();
}

void AV::OnSessionClosed(int code, const std::string& reason) {
  if (ShowLog) Log::Info(Format("OnSessionClosed : {0} {1}", code, reason));
  const bool isElsewhere = code == MessageClient::LoggedInElsewhere;
  if (!isElsewhere && code != MessageClient::ClosedByServer) return;
  if (isElsewhere) Log::Warning("你的 client Id 在别处登录，当前登录失效，连接已断开。");
  TarnGUI::ConfirmPage::TakeBack("ConnectFailed");  // this is why nobody answers
  TarnGUI::ConfirmPage::Show(
      "KickedByApp", isElsewhere ? "KickedByAppMsg" : reason, "Ok", [] { Frame::Quit(); }, false);
}

bool AV::Connected() { return Status() == static_cast<int>(MessageState::Online); }
int AV::Status() { return static_cast<int>(Client() ? Client()->State() : MessageState::None); }
std::string AV::RealtimeServer() { return Params()->RealtimeServer; }
bool AV::LogoutWhenBattle() { return Params()->LogoutWhenBattle; }

std::string AV::ClientId() { return Client() ? Client()->ClientId() : ""; }
std::string AV::GetClientId(int playerId) {
  return Format("{0}_{1}_{2}", Params()->ClientIdPrefix, GameFramework::GameConfig::Region(), playerId);
}
bool AV::IsMyself(const std::string& clientId) { return clientId == ClientId(); }

void AV::UpdateAVSetting(const Dictionary& reply) {
  if (const Value* id = reply.Find("AVAppId")) application.Id = id->Text();
  if (const Value* key = reply.Find("AVAppKey")) application.Key = key->Text();
  if (const Value* tickets = reply.Find("Tickets")) PlayersTicket() = Credential::Open(*tickets)["Messages"];
}

// ---------------------------------------------------------------- conversations

AV::Conversation& AV::GetConversation(const std::string& convId) {
  static Conversation unknown;
  return Client() ? Client()->Open(convId) : unknown = {};
}
bool AV::InCachedConvs(const std::string& convId) { return Client() && Client()->Knows(convId); }
void AV::JoinConversation(const std::string& convId) {
  if (Client()) Client()->Join(convId);
}
void AV::LeftConversation(const std::string& convId) {
  if (Client()) Client()->Leave(convId);
}
void AV::KickConversation(const std::string& convId, const std::string& clientId) {
  if (Client()) Client()->Remove(convId, clientId);
}
void AV::CreateConversation(const std::string& convName, Action<std::string, std::string> callback) {
  if (!Client()) return callback(kNobody, "");
  Client()->Create(convName, [=](const std::string& convId) {
    callback(convId.empty() ? "CreateConversation failed" : "", convId);
  });
}

// ---------------------------------------------------------------- messages

Ref<ChatMessage> AV::SendChatMessage(const Ref<ChatMessage>& message, const std::string& convId, Action<> failed) {
  message->ServerTimestamp = GetTimestamp();
  message->ConversationId = convId;
  const auto done = [=](const std::string& error) {
    message->Sent = error.empty();
    if (message->Sent) return;
    Log::Warning("A message could not be sent. " + error);
    if (failed) failed();
  };
  if (Client()) {
    Client()->Send(message, convId, done);
  } else {
    done(kNobody);
  }
  return message;
}

void AV::SendMessageAsync(const Ref<TypedMessage>& message, const std::string& convId) {
  if (!Client()) return;
  Client()->Send(message, convId, [](const std::string& error) {
    if (!error.empty()) Log::Warning("A message could not be sent. " + error);
  });
}

void AV::GetHistoryMessage(const std::string& convId, const MessageClient::Part& part,
                           Action<MessageClient::Messages> done) {
  const auto client = Client();
  if (!client) return done({});
  const auto ask = [=](const std::string& error) {
    if (!error.empty()) {
      Log::Warning("A conversation can't be read. " + error);
      return done({});
    }
    client->History(convId, part, [=](const std::string& error, const MessageClient::Messages& messages) {
      if (!error.empty()) Log::Warning("A conversation can't be read. " + error);
      done(messages);
    });
  };
  if (client->Open(convId).Joined) return ask("");
  client->Join(convId, ask);
}

void AV::ReadMsg(const std::string& convId) {
  if (Client()) Client()->MarkRead(convId);
}
void AV::SetAutoRead(bool autoRead) {
  if (Client()) Client()->AutoRead = autoRead;
}

int64_t AV::GetTimestamp() { return std::llround(Tarn::TimeManager::Inst()->ServerTimestamp_MS()); }
bool AV::IsNewer(const TypedMessage& message, const TypedMessage& other) {
  constexpr int64_t kTolerance = 60'000;
  const auto sent = [latest = GetTimestamp() + kTolerance](int64_t time) { return time > latest ? 0 : time; };
  return sent(message.ServerTimestamp) > sent(other.ServerTimestamp);
}
