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

/// The state of the connection to the messaging service.
enum class MessageState { None = -1, Connecting = 0, Online = 1, Offline = 2, Reconnecting = 3 };

/// Messages between players, in conversations that outlast them. All answers and messages come on the main thread, in
/// the frame's step for replies. Every request gets an answer: an error after ten seconds, or when the connection ends.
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

  // ---- to be set before the login: the service's address, the player's ticket and the game
  std::string Host;
  int Port = 0;
  std::string Certificate;  // the only one that the service may have; empty: any that the system trusts
  Value Ticket;             // as the game server has given it to the player
  std::string ApplicationId, ApplicationKey;

  // ---- the login
  /// Calls `done` when the player's conversations are known, or when they can't be had now. A connection that can't be
  /// made, is refused or breaks is tried again by itself.
  void Login(const std::string& clientId, Done done);
  void Logout();
  /// Tries at once to get a broken connection back, without the pause between two tries.
  void Reconnect() { _tryAgain = {}; }
  MessageState State() const { return _state; }
  const std::string& ClientId() const { return _clientId; }

  // ---- conversations
  Conversation& Open(const std::string& id) { return _conversations[id]; }
  bool Knows(const std::string& id) const { return _conversations.contains(id); }
  /// `done` gets the conversation's id, which is empty when that has failed.
  void Create(const std::string& name, Action<std::string> done);
  void Join(const std::string& id, Done done = {});
  void Leave(const std::string& id, Done done = {});
  void Remove(const std::string& id, const std::string& clientId);

  // ---- messages
  /// The sender does not receive the message.
  void Send(const Ref<TypedMessage>& message, const std::string& id, Done done = {});
  void MarkRead(const std::string& id);
  /// Whether messages count as read as soon as they come.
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
  /// The service has ended the login or refused it, with code and reason.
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
  std::map<std::string, std::string> _taken;  // by conversation: the last message whose receipt is to be confirmed
  std::map<int, Request> _requests;
  int _lastRequest = 0;
  Time::time_point _tryAgain{}, _confirmed{}, _entered{};
  GrowingPause _pause{1};  // between two tries
  std::shared_ptr<struct Awaited> _connecting;
  PacketLink _link;
};
