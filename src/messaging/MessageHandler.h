#pragma once
#include <set>
#include <string>

#include "core/MonoSingleton.h"
#include "messaging/handlers/ChatHandlers.h"
#include "messaging/handlers/CmdMessageHandler.h"
#include "messaging/handlers/NewsHandlers.h"

enum class GameMode;

/// Hands each message that comes to the handler of its kind, once, and lets the handlers tell the pages of it. It also
/// writes what the game says to others.
class MessageHandler : public MonoSingletonAC<MessageHandler> {
 public:
  // ---- what has come
  Ref<::GlobalChatMessageHandler> GlobalChatMessageHandler;
  Ref<::TeamMessageHandler> TeamMessageHandler;
  Ref<::FriendChatMessageHandler> FriendChatMessageHandler;
  Ref<::UserMessageHandler> UserMessageHandler;
  Ref<::CmdMessageHandler> CmdMessageHandler;
  Ref<::BattleInviteMessageHandler> BattleInviteMessageHandler;
  Ref<::GroupBattleMessageHandler> GroupBattleMessageHandler;
  Ref<::LuckyChestMessageHandler> LuckyChestMessageHandler;

  void ProcessMessage(const Ref<TypedMessage>& message);
  /// Takes in what was written before; but no news of won planes or open groups, which are of use only at once.
  void ProcessMessages(const std::vector<Ref<TypedMessage>>& messages);
  /// Reads what was written before: so many messages up to this one, or the newest since a time in milliseconds.
  void GetHistoryMsgs(const std::string& convId, const std::string& lastId, int limit);
  void GetTeamHistoryMsgs(const std::string& convId, int64_t since);
  /// Whether the message with this id has come, and is no line of a chat: records know their own.
  bool Knows(const std::string& messageId) const;

  /// Forgets all chat.
  static void Clear();
  /// Which conversations the player hears, as replies tell it.
  static void UpdateSetting(const Dictionary& reply);
  /// Asks for the commands of the game's servers, once for each player.
  void SubscribeSysConv();
  static inline std::string SystemConvId;

  // ---- what the player says
  void SendTeamChatMsg(const std::string& text, int senderId, const std::string& senderAlias,
                       const std::string& senderAvatar, const std::string& teamName, const std::string& teamAvatar);
  void SendFriendChatMsg(const std::string& text, int friendId);
  /// Invites a player into this player's group: to the seat `position`, or to another one if that is taken.
  static void SendBattleInviteMsg(const std::string& groupId, int position,
                                  const std::vector<int>& alternativePositions, GameMode gameMode, int toId);
  /// Tells all players that this player's group looks for members.
  static void SendGroupBattleMsg(const std::string& groupId, const std::string& text, GameMode gameMode);
  /// Tells all players that this one has won a plane.
  static void SendLuckyChestMsg(const std::string& alias, int planeId, bool fromExchange);

  /// Writes each message into the log.
  bool ShowLog = false;

  void Start() override;
  void Update() override;

 protected:
  void Construct() override;

 private:
  /// Whether a message comes from somebody who may send this kind, and in the conversation for it.
  static bool IsGenuine(const TypedMessage& message);
  void ReadHistory(const std::string& convId, const MessageClient::Part& part);
  /// When another player has logged in, forgets what waits for the last one.
  void MeetPlayer();
  Routine Subscribe();

  std::set<std::string> AllMessageDbId;  // as long as the program runs, so that no command runs twice
  double _lastUpdateTime = 0;
  int _player = 0;
};
