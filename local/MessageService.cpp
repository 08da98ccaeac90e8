#include "local/MessageService.h"

#include "engine/asset/Json.h"
#include "engine/net/MessageClient.h"
#include "engine/text/Text.h"
#include "engine/type/During.h"
#include "engine/type/Error.h"
#include "engine/type/Log.h"
#include "local/Crowd.h"
#include "local/GameServer.h"
#include "local/People.h"
#include "local/Talk.h"

constexpr size_t kLongestRequest = 8 << 10;
constexpr int kMostRequests = 60;  // a second

MessageService::MessageService(World& world)
    : _world(world),
      _host([this](Peer peer, PacketHost::News news, std::string packet) { Hear(peer, news, packet); }, 0,
            [this] { return std::make_shared<PacketTls>(_identity); }) {
  _world.Talks.Posted = [this](const Dictionary& message) { Pass(message); };
  _life = std::jthread([this](std::stop_token stop) { Live(std::move(stop)); });
}
MessageService::~MessageService() {
  _life.request_stop();
  _life.join();
  const std::lock_guard guard(_world.Lock);
  _world.Talks.Posted = nullptr;
}

void MessageService::Live(std::stop_token stop) {
  constexpr int kChatter = 40'000;  // milliseconds
  int64_t last = 0;
  for (std::unique_lock lock(_world.Lock); !stop.stop_requested(); _world.Rest(lock, stop)) {
    _world.GoOn();
    const int64_t now = _world.Steady();
    if (_world.Quiet || _sessions.empty() || now - last < kChatter) continue;
    if (last > 0) _world.Later(0, [this] { Chatter(); });
    last = now;
  }
}

/// A player of the services writes to the world's chat, and now and then one invites players into his group.
void MessageService::Chatter() {
  Crowd::Chatter(_world);
  constexpr int kSeldom = 5;
  if (++_chatter % kSeldom != 0 || !_world.MayBeInvited) return;
  for (const auto& [peer, session] : _sessions) {
    if (session.Player != 0) _world.MayBeInvited(session.Player);
  }
}

// ---------------------------------------------------------------- what clients ask

void MessageService::Hear(Peer peer, PacketHost::News news, const std::string& packet) {
  const std::lock_guard guard(_world.Lock);
  if (news == PacketHost::News::Opened) return;
  if (news == PacketHost::News::Closed) return void(_sessions.erase(peer));
  Session& session = _sessions[peer];
  const int64_t second = std::chrono::steady_clock::now().time_since_epoch() / std::chrono::seconds(1);
  session.Requests = session.Second == second ? session.Requests + 1 : 1;
  session.Second = second;
  const Value request = packet.size() > kLongestRequest ? Value() : Json::Parse(packet);
  const bool makesSense = request["request"].To(0) > 0 && session.Requests <= kMostRequests;
  if (!makesSense) {
    Log::Warning(
        Format("Player {0} sends the messaging service what it can't use, and is disconnected.", session.Player));
    _sessions.erase(peer);
    return _host.Close(peer);
  }
  Dictionary reply;
  try {
    reply = Answer(peer, session, request);
  } catch (const std::exception& error) {
    reply = {{"error", error.what()}};
  }
  reply.Set("request", request["request"]);
  _host.Send(peer, Json::Write(reply));
  if (request["do"].Text() == "login" && !reply.Has("error")) TellMissed(peer, session);
}

Dictionary MessageService::Answer(Peer peer, Session& session, const Value& request) {
  const std::string action = request["do"].Text(), id = request["conversation"].Text();
  if (action == "login") return Login(peer, session, request);
  if (session.Player == 0) throw ArgumentError("Nobody is logged in.");
  if (action == "create") {
    const std::string created = Format("own-{0}-{1}", session.Player, _world.Now());
    _world.Talks.Join(created, session.Player);
    return {{"conversation", created}};
  }
  if (!MayRead(session, id)) throw ArgumentError("This conversation is closed to the player.");
  if (action == "join") {
    if (id == kWorldTalk) session.Listening.insert(id);
  } else if (action == "leave") {
    if (session.Listening.erase(id) == 0) _world.Talks.Leave(id, session.Player);
  } else if (action == "remove") {
    const bool isOwn = id.starts_with(Format("own-{0}-", session.Player));
    if (!isOwn) throw ArgumentError("Only who has made a conversation can remove others.");
    const std::string client = request["client"].Text();
    _world.Talks.Leave(id, ParseNumber<int>(client.substr(client.rfind('_') + 1)).value_or(0));
  } else if (action == "send") {
    Send(session, id, request["message"]);
  } else if (action == "read") {
    if (id != kWorldTalk) _world.Talks.MarkRead(id, session.Player, ParseNumber<int64_t>(request["until"].Text()));
  } else if (action == "history") {
    return History(session, id, request);
  } else {
    throw ArgumentError("The service can't do that.");
  }
  return {};
}

Dictionary MessageService::Login(Peer peer, Session& session, const Value& request) {
  const std::string client = request["client"].Text();
  const size_t end = client.rfind('_') + 1;
  const int number = ParseNumber<int>(std::string_view(client).substr(end)).value_or(0);
  const Value& shown = request["ticket"];
  const auto ticket = _world.MessageTickets.Find(shown["id"].Text());
  if (!ticket || ticket->Key != shown["key"].Text() || ticket->Player != number) {
    Dictionary refusal{{"error", "This player is not logged in, or has logged in elsewhere since."}};
    if (_world.MessageTickets.Has(number)) refusal.Set("closed", MessageClient::LoggedInElsewhere);
    return refusal;
  }
  if (!_world.Quiet) _world.Run(_world.Common(), [this] { Crowd::Greet(_world); });
  std::vector<Peer> elsewhere;
  for (const auto& [other, known] : _sessions) {
    if (other != peer && known.Player == number) elsewhere.push_back(other);
  }
  for (const Peer other : elsewhere) {
    if (_sessions[other].Device == ticket->Device) {
      _sessions.erase(other);
      _host.Close(other);
    } else {
      End(other, MessageClient::LoggedInElsewhere);
    }
  }
  session.Player = number;
  session.Prefix = client.substr(0, end);
  session.Device = ticket->Device;

  Dictionary conversations;
  for (const std::string& id : _world.Talks.Of(number)) {
    if (id == SystemTalk(number)) continue;
    Dictionary known{{"unread", _world.Talks.Unread(id, number)}};
    const auto& lines = _world.Talks.Find(id)->Lines;
    const auto last = std::ranges::find_if(lines.rbegin(), lines.rend(),
                                           [&](const Dictionary& line) { return line.GetInt("from") != number; });
    if (last != lines.rend()) known.Set("last", (*last)["id"].Text());
    conversations.Set(id, known);
  }
  return {{"conversations", conversations}};
}

bool MessageService::MayRead(const Session& session, const std::string& id) const {
  const auto* const conversation = _world.Talks.Find(id);
  return id == kWorldTalk || (conversation && conversation->Members.contains(session.Player));
}

Dictionary MessageService::History(const Session& session, const std::string& id, const Value& request) const {
  List lines;
  const auto* const conversation = _world.Talks.Find(id);
  if (!conversation) return {{"messages", lines}};
  const auto until = ParseNumber<int64_t>(request["until"].Text());
  int64_t since = request["since"].To(int64_t{0});
  if (since > _world.Now()) since = 0;  // the clock was put right since
  const auto most =
      static_cast<size_t>(std::clamp(request["limit"].To(0), 0, static_cast<int>(Conversations::MostLines)));
  // From the last line up. The clock may have been put back since: a line still counts as older than those below it.
  int64_t latest = _world.Now() + 1;
  for (auto line = conversation->Lines.rbegin(); line != conversation->Lines.rend() && lines.size() < most; ++line) {
    const int64_t time = line->GetLong("time");
    latest = std::min(latest - 1, time);
    if (time < since || (until && line->GetLong("id") > *until)) continue;
    Dictionary dressed = Dress(session, *line);
    dressed.Set("time", latest);
    lines.push_back(Json::Write(dressed));
  }
  std::ranges::reverse(lines);
  return {{"messages", lines}};
}

// ---------------------------------------------------------------- what players write

/// Players write what they like. But what a message says of its sender comes from the world, and only the game server
/// sends commands.
void MessageService::Send(Session& session, const std::string& id, const Value& message) {
  Player& player = *_world.FindNumber(session.Player);
  const int kind = message["type"].To(0);
  const std::string text = message["text"].Text();
  Dictionary line;
  if (id == kWorldTalk && (kind == MessageKind::LuckyChest || kind == MessageKind::GroupBattle)) {
    line = message.Entries();
    line.Set(kind == MessageKind::GroupBattle ? "_senderAlias" : "_alias", player.Keys["UserAlias"]);
    line.Set("_senderId", player.Number);
    line.Set("_senderTeamId", player.Keys["TeamId"]);
  } else {
    const bool isAllowed = (kind == MessageKind::TeamChat && id == TeamTalk(_world, player.Keys.GetInt("TeamId"))) ||
                           (kind == MessageKind::FriendChat && id.starts_with("friends-"));
    if (!isAllowed) throw ArgumentError("Players can't write this here.");
    for (const auto& [member, read] : _world.Talks.Find(id)->Members) {
      const Player* const other = kind == MessageKind::FriendChat ? _world.FindNumber(member) : nullptr;
      if (other && Knows(*other, kBlocked, player.Number)) throw ArgumentError("The other player doesn't listen.");
    }
    _world.Run(_world.Common(), [&] { line = ChatLine(_world, player, kind, text); });
    line.Set("_sn", message["_sn"]);
  }
  const During writing(_writing, player.Number);
  _world.Talks.Post(id, player.Number, _world.Now(), line);
  Crowd::Hear(_world, id, player.Number);
}

/// The message as this client sees it.
Dictionary MessageService::Dress(const Session& session, const Dictionary& message) const {
  Dictionary dressed = message;
  const int from = message.GetInt("from");
  dressed.Set("from", from == 0 ? "" : session.Prefix + std::to_string(from));
  dressed.Set("id", message["id"].Text());
  return dressed;
}

void MessageService::Pass(const Dictionary& message) {
  const std::string id = message["conversation"].Text();
  for (const auto& [peer, session] : _sessions) {
    const auto* const conversation = _world.Talks.Find(id);
    const bool isMember = conversation && conversation->Members.contains(session.Player);
    const bool hears =
        session.Player != 0 && session.Player != _writing && (isMember || session.Listening.contains(id));
    if (hears) Pass(peer, session, message);
  }
}
void MessageService::Pass(Peer peer, const Session& session, const Dictionary& message) {
  const std::string id = message["conversation"].Text();
  Dictionary packet{{"message", Dress(session, message)}};
  if (id == SystemTalk(session.Player)) {
    packet.Set("confirm", true);  // it is kept until then, as the line may be broken
  } else if (id != kWorldTalk) {
    packet.Set("unread", _world.Talks.Unread(id, session.Player));
  }
  _host.Send(peer, Json::Write(packet));
}

/// Sends the commands that a client has missed. Chat waits until the player looks at it.
void MessageService::TellMissed(Peer peer, const Session& session) {
  const std::string id = SystemTalk(session.Player);
  const auto* const conversation = _world.Talks.Find(id);
  const int missed = _world.Talks.Unread(id, session.Player);
  if (missed == 0) return;
  const std::vector<Dictionary> lines(conversation->Lines.end() - missed, conversation->Lines.end());
  for (const Dictionary& line : lines) Pass(peer, session, line);
}

/// Ends a login, and tells why.
void MessageService::End(Peer peer, int code) {
  _host.Send(peer, Json::Write(Dictionary{{"closed", code}, {"reason", ""}}));
  _sessions.erase(peer);
  _host.Close(peer);
}
