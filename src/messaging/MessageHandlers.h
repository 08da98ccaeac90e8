#pragma once
#include <vector>

#include "messaging/Messages.h"

/// The chat of all players.
class GlobalChatMessageHandler {
 public:
  static void Join();
  /// The newest one. The event "UpdateWorldMsg" tells of another.
  static Ref<GlobalChatMessage> LastChatMsg();
};

/// What happens in the player's team: its chat, and who comes and goes.
class TeamMessageHandler {
 public:
  /// The newest one. The event "UpdateTeamMsg" tells of another.
  static Ref<TypedMessage> LastMsg();
};

class GroupBattleMessageHandler {
 public:
  /// The newest one. The event "UpdateGroupBattleMsg" tells of another.
  static Ref<GroupBattleMessage> LastMsg();
};

class BattleInviteMessageHandler {
 public:
  /// Those that wait for an answer.
  static std::vector<Ref<BattleInviteMessage>> Msgs();
};
