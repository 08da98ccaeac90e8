#pragma once
#include <map>
#include <string>

#include "engine/object/Component.h"
#include "messaging/handlers/ChatRecord.h"

/// The lines of a conversation, in the order of time.
using ChatLines = std::vector<Ref<TypedMessage>>;

/// The chat of all players. The event "UpdateWorldMsg" tells of new lines, and when the player blocks somebody.
class GlobalChatMessageHandler : public Component {
 public:
  static inline std::string CurrentConvId;

  /// From now on the player hears the world, also after his next login.
  void Join();
  const ChatLines& Msgs() const;
  bool IsComplete() const;  // for all chats see `ChatRecord`
  /// The newest line whose sender the player hasn't blocked; none at first.
  Ref<GlobalChatMessage> LastChatMsg() const;

  void Process(const Ref<GlobalChatMessage>& message);
  void OnUpdate();
  /// To be called in the place of `OnUpdate` while there is no connection, as in battles.
  void Miss();
  void Clear();

 private:
  Ref<ChatRecord> _record = New<ChatRecord>();
  Ref<GlobalChatMessage> _last;
  bool _listens = false;
  std::string _asked;  // the conversation that it has tried to join
};

/// The chat of the player's team, and who comes and goes there. The event is "UpdateTeamMsg".
class TeamMessageHandler : public Component {
 public:
  /// `TeamChatMessage` and `TeamActionMessage`.
  const ChatLines& Msgs() const;
  bool IsComplete() const;
  Ref<TypedMessage> LastMsg() const;
  int UnreadMsgCount() const;
  /// Reads what was written since then, in milliseconds.
  void GetHistoryMessage(const std::string& convId, int64_t since);
  void ReadMsg();

  void ProcessChatMessage(const Ref<TeamChatMessage>& message);
  void ProcessActionMessage(const Ref<TeamActionMessage>& message);
  void OnUpdate();
  void Miss();
  void Clear();

  void Awake() override;

 private:
  void Add(const Ref<TypedMessage>& message, int sender);
  void OnUserProfileUpdated();

  Ref<ChatRecord> _record = New<ChatRecord>();
  Ref<TypedMessage> _last;
};

/// The chats with each friend, by their conversations. The event is "UpdateFriendMsg".
class FriendChatMessageHandler : public Component {
 public:
  /// The lines that are here. The first call also fetches what was written before.
  const ChatLines& GetFriendChatMessage(const std::string& convId);
  /// Only fetches what was written before.
  void GetHistoryMessage(const std::string& convId);
  bool IsComplete(const std::string& convId) const;
  /// Whether there is something unread of any friend whom the player hears.
  bool HasUnreadMsg() const;
  bool HasUnreadMsg(const std::string& convId) const;
  void ReadMsg(const std::string& convId);

  void Process(const Ref<FriendChatMessage>& message);
  void OnUpdate();
  void Miss();
  void Clear();

 private:
  Ref<ChatRecord> Record(const std::string& convId);

  std::map<std::string, Ref<ChatRecord>> _records;
};
