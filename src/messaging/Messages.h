#pragma once
#include <cstdint>
#include <string>

#include "engine/type/Object.h"

enum class GameMode;

/// What players send each other, as the messages' service delivers it.
class TypedMessage : public Object {
 public:
  std::string TextContent;
  int64_t ServerTimestamp = 0;  // milliseconds since 1970
  std::string SenderAlias;
};

class GlobalChatMessage : public TypedMessage {};
class TeamChatMessage : public TypedMessage {};

/// A group looks for players.
class GroupBattleMessage : public TypedMessage {
 public:
  ::GameMode GameMode{};
};

/// A player asks for company in a battle.
class BattleInviteMessage : public TypedMessage {};
