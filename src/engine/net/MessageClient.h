#pragma once
#include <chrono>
#include <functional>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "engine/net/GrowingPause.h"
#include "engine/net/PacketLink.h"
#include "engine/net/TypedMessage.h"
#include "engine/type/Func.h"

/// How a client stands with the messaging service.
enum class MessageState { None = -1, Connecting = 0, Online = 1, Offline = 2, Reconnecting = 3 };

/// Messages between players, in conversations that outlast them. All answers and messages come on the main thread, in
/// the frame's step for replies. Every request ends: also after ten seconds, and when the connection does.
class MessageClient : public Object {
 public:
  using Done = Action<std::string>;  // an error; empty: it went well

  /// What is known here of a conversation, without asking the service.
  struct Conversation {
    bool Joined = false;
    int Unread = 0;  // messages of others since the player has read; those to all players don't count
    std::string LastUnreadId;
  };

  MessageClient();

  // ---- to be set before the login: where the service is, who comes, and which game he belongs to
  std::string Host;
  int Port = 0;
  std::string Certificate;  // the only one that it may have; empty: any that the system trusts
  Value Ticket;             // as the game server has given it to the player
  std::string ApplicationId, ApplicationKey;

  // ---- the login
  /// Answers when the player's conversations are known, or when they can't be had now. A connection that can't be made,
  /// is refused or breaks comes by itself later.
  void Login(const std::string& clientId, Done done);
  void Logout();
  /// Does not wait for the next try to get a broken connection back.
  void Reconnect() { _tryAgain = {}; }
  MessageState State() const { return _state; }
  const std::string& ClientId() const { return _clientId; }

  // ---- conversations
  Conversation& Open(const std::string& id) { return _conversations[id]; }
  bool Knows(const std::string& id) const { return _conversations.contains(id); }
  /// Without an id it has failed.
  void Create(const std::string& name, Action<std::string> done);
  void Join(const std::string& id, Done done = {});
  void Leave(const std::string& id, Done done = {});
  void Remove(const std::string& id, const std::string& clientId);

  // ---- messages
  /// The sender hears nothing of his own message.
  void Send(const Ref<TypedMessage>& message, const std::string& id, Done done = {});
  void MarkRead(const std::string& id);
  /// All that comes counts as read at once.
  bool AutoRead = false;
  struct Part {
    int Limit;
    std::string Until = {};  // the id of the last one that is wanted
    int64_t Since = 0;       // nothing older
  };
  using Messages = std::vector<Ref<TypedMessage>>;
  /// The newest ones that are wanted, the oldest of them first; or an error.
  void History(const std::string& id, const Part& part, Action<std::string, Messages> done);

  Event<Ref<TypedMessage>> Received;
  /// The service has ended the login, or will have no other, with code and reason.
  Event<int, std::string> Closed;
  static constexpr int LoggedInElsewhere = 4111, ClosedByServer = 4115;  // among the codes
  /// The connection has broken, and is there again.
  Event<> Lost, Reconnected;

 private:
  using Time = std::chrono::steady_clock;
  struct Request {
    std::function<void(const Value& reply)> Then;
    Time::time_point Latest;
    std::shared_ptr<struct Awaited> Waiting;
  };

  void Connect();
  void Step();
  void Hear(PacketHost::News news, const std::string& packet);
  void TakeConversations(const Value& list);
  void TakeMessage(const Value& packet);
  void Confirm();
  void Ask(Dictionary request, std::function<void(const Value& reply)> then);
  void EnterAgain();
  void Lose(const std::string& cause);
  void Note(const std::string& reason) const;
  void Fail(const std::string& error);

  std::string _clientId;
  MessageState _state = MessageState::Offline;
  Done _loggedIn;  // until the first login is through
  std::map<std::string, Conversation> _conversations;
  std::map<std::string, std::string> _taken;  // by conversation: the last message that the service waits for
  std::map<int, Request> _requests;
  int _lastRequest = 0;
  Time::time_point _tryAgain{}, _confirmed{}, _entered{};
  GrowingPause _pause{1};  // between two tries
  std::shared_ptr<struct Awaited> _connecting;
  PacketLink _link;
};
