#include "engine/net/MessageClient.h"

#include "engine/asset/Json.h"
#include "engine/net/Network.h"
#include "engine/net/PacketTls.h"
#include "engine/net/Threads.h"

constexpr std::chrono::seconds kPatience(10), kHealthy(4);
constexpr std::chrono::milliseconds kConfirmEvery(100);  // many may come at once
static constexpr const char* kLost = "There is no connection.";

MessageClient::MessageClient()
    : _link([this](PacketHost::News news, const std::string& packet) { Hear(news, packet); }, [this] { Step(); }) {}

// ---------------------------------------------------------------- the connection

void MessageClient::Login(const std::string& clientId, Done done) {
  Logout();
  _clientId = clientId;
  _loggedIn = std::move(done);
  _state = MessageState::Connecting;
  Connect();
}
void MessageClient::Connect() {
  _connecting = std::make_shared<Awaited>();
  _link.Connect(Host, Port, std::make_shared<PacketTls>(Host, Certificate));
}

void MessageClient::Logout() {
  _loggedIn = {};
  _connecting = nullptr;
  _link.Close();
  _state = MessageState::Offline;
  _conversations.clear();
  Fail(kLost);
}

void MessageClient::Step() {
  const Ref<MessageClient> kept = this;
  const auto now = Time::now();
  if (_state == MessageState::Reconnecting && !_link.Current() && now > _tryAgain) Connect();
  if (!_taken.empty() && now > _confirmed + kConfirmEvery) {
    _confirmed = now;
    Confirm();
  }
  while (!_requests.empty() && _requests.begin()->second.Latest < now) {
    const Request late = std::move(_requests.extract(_requests.begin()).mapped());
    late.Then(Dictionary{{"error", "The service doesn't answer."}});
  }
}

void MessageClient::Hear(PacketHost::News news, const std::string& packet) {
  const Ref<MessageClient> kept = this;                         // a handler may drop the last reference to this
  const auto connecting = std::exchange(_connecting, nullptr);  // until the login itself is waited for
  if (news == PacketHost::News::Opened) return EnterAgain();
  if (news == PacketHost::News::Closed) {
    const bool isReached = packet != PacketHost::UnknownHost && packet != PacketHost::NoAnswer;
    if (!isReached) _pause.Reset();  // when the line is back, the player shouldn't wait
    return Lose(packet);
  }
  const Value content = Json::Parse(packet);
  if (const Value& request = content["request"]; !request.IsNone()) {
    const auto waiting = _requests.extract(request.To(0));
    if (waiting) waiting.mapped().Then(content);
  } else if (const Value& code = content["closed"]; !code.IsNone()) {
    Logout();
    Closed(code.To(0), content["reason"].Text());
  } else if (content["message"].IsDictionary()) {
    TakeMessage(content);
  }
}

void MessageClient::EnterAgain() {
  const Dictionary login{{"do", "login"},
                         {"client", _clientId},
                         {"ticket", Ticket},
                         {"application", ApplicationId},
                         {"key", ApplicationKey}};
  Ask(login, [this](const Value& reply) {
    const std::string error = reply["error"].Text();
    const int closed = reply["closed"].To(0);
    if (!error.empty() && closed == 0) {  // tries again, unless the player has left meanwhile
      if (_link.Current()) Lose(error);
      return;
    }
    Note(error);
    const Done first = std::exchange(_loggedIn, {});
    if (closed != 0) {
      Logout();
      if (first) first(error);
      return Closed(closed, error);
    }
    _state = MessageState::Online;
    _entered = Time::now();
    TakeConversations(reply["conversations"]);
    if (first) return first("");
    Reconnected();
  });
}

/// The connection has ended by itself, not by `Logout`.
void MessageClient::Lose(const std::string& cause) {
  Note(cause);
  _link.Close();
  const Done first = std::exchange(_loggedIn, {});
  const bool wasOnline = std::exchange(_state, MessageState::Reconnecting) == MessageState::Online;
  const auto now = Time::now();
  // Sooner it is the service that has sent him away: a broken line shows only after five seconds.
  if (wasOnline && now > _entered + kHealthy) _pause.Reset();
  _tryAgain = now + std::chrono::seconds(static_cast<int>(_pause.Next()));
  Fail(kLost);
  if (first) first(cause);
  if (wasOnline) Lost();
}
void MessageClient::Note(const std::string& reason) const {
  Network::Note("messages at " + Host + ":" + std::to_string(Port), reason);
}

// ---------------------------------------------------------------- requests

void MessageClient::Ask(Dictionary request, std::function<void(const Value& reply)> then) {
  request.Set("request", ++_lastRequest);
  const auto patience = _link.Current() ? kPatience : std::chrono::seconds(0);
  _requests[_lastRequest] = {std::move(then), Time::now() + patience, std::make_shared<Awaited>()};
  _link.Send(Json::Write(request));
}
void MessageClient::Fail(const std::string& error) {
  _taken.clear();  // the service sends those messages again
  for (const auto& [id, request] : std::exchange(_requests, {})) request.Then(Dictionary{{"error", error}});
}

static auto Tell(const MessageClient::Done& done) {
  return [=](const Value& reply) {
    if (done) done(reply["error"].Text());
  };
}

void MessageClient::Create(const std::string& name, Action<std::string> done) {
  Ask({{"do", "create"}, {"name", name}}, [=, this](const Value& reply) {
    const std::string id = reply["conversation"].Text();
    if (!id.empty()) _conversations[id].Joined = true;
    done(id);
  });
}
void MessageClient::Join(const std::string& id, Done done) {
  Ask({{"do", "join"}, {"conversation", id}}, [=, this](const Value& reply) {
    if (reply["error"].Text().empty()) _conversations[id].Joined = true;
    Tell(done)(reply);
  });
}
void MessageClient::Leave(const std::string& id, Done done) {
  Ask({{"do", "leave"}, {"conversation", id}}, [=, this](const Value& reply) {
    if (reply["error"].Text().empty()) _conversations.erase(id);
    Tell(done)(reply);
  });
}
void MessageClient::Remove(const std::string& id, const std::string& clientId) {
  Ask({{"do", "remove"}, {"conversation", id}, {"client", clientId}}, Tell({}));
}

// ---------------------------------------------------------------- messages

void MessageClient::Send(const Ref<TypedMessage>& message, const std::string& id, Done done) {
  message->ConversationId = id;
  message->SentBy = _clientId;
  Ask({{"do", "send"}, {"conversation", id}, {"message", message->Write()}}, Tell(done));
}

void MessageClient::MarkRead(const std::string& id) {
  Conversation& conversation = _conversations[id];
  conversation.Unread = 0;
  // Messages that are still on their way stay unread.
  Ask({{"do", "read"}, {"conversation", id}, {"until", conversation.LastUnreadId}}, Tell({}));
}

void MessageClient::History(const std::string& id, const Part& part, Action<std::string, Messages> done) {
  Ask({{"do", "history"}, {"conversation", id}, {"limit", part.Limit}, {"until", part.Until}, {"since", part.Since}},
      [=](const Value& reply) {
        Messages messages;
        for (const Value& message : reply["messages"].Items()) {  // texts, so one that can't be read hides no other
          if (const Value read = Json::Parse(message.Text()); read.IsDictionary()) {
            messages.push_back(TypedMessage::Read(read));
          }
        }
        done(reply["error"].Text(), std::move(messages));
      });
}

void MessageClient::TakeConversations(const Value& list) {
  const auto before = std::exchange(_conversations, {});
  for (const auto& [id, known] : list.Entries()) {
    _conversations[id.Text] = {true, known["unread"].To(0), known["last"].Text()};
  }
  // The service forgets players who only listen as soon as they disconnect: they have to join again.
  for (const auto& [id, conversation] : before) {
    if (conversation.Joined && !_conversations.contains(id)) Join(id);
  }
}

void MessageClient::TakeMessage(const Value& packet) {
  const auto message = TypedMessage::Read(packet["message"]);
  message->IsNew = true;
  if (const int unread = packet["unread"].To(0)) {
    _conversations[message->ConversationId] = {true, unread, message->Id};
    if (AutoRead) MarkRead(message->ConversationId);
  }
  Received(message);
  if (packet["confirm"].To(false)) _taken[message->ConversationId] = message->Id;
}

void MessageClient::Confirm() {
  for (const auto& [id, last] : std::exchange(_taken, {})) {
    Ask({{"do", "read"}, {"conversation", id}, {"until", last}}, Tell({}));
  }
}
