#pragma once
#include <vector>

#include "engine/type/Object.h"

/// The chat of all players.
class GlobalChatMessageHandler {
 public:
  static void Join();
};

/// A player asks for company in a battle.
class BattleInviteMessage : public Object {};

class BattleInviteMessageHandler {
 public:
  /// Those that wait for an answer.
  static std::vector<Ref<BattleInviteMessage>> Msgs();
};
