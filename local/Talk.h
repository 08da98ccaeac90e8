#pragma once
#include "local/World.h"
#include "messaging/MessageKind.h"

// What the game server itself writes to players. What a call writes is sent once the call has succeeded.

constexpr const char* kWorldTalk = "world";
/// The conversation in which the game server sends a player commands.
std::string SystemTalk(int player);
std::string FriendTalk(int one, int other);
/// The conversation of a team, which its founder has made. Empty when there is no such team.
std::string TeamTalk(World& world, int team);

/// What a player says, with all that others see of him beside it.
Dictionary ChatLine(World& world, Player& player, int kind, const std::string& text);

/// Writes a line into a conversation, from a player or from the game server (0).
void Post(World& world, const std::string& conversation, Dictionary message, int from = 0);
/// Asks a player into a group: `place` says which one and where, by the names of the message.
void PostInvitation(World& world, const Player& from, int to, Dictionary place);
/// A player's key: when somebody has last invited him.
constexpr const char* kLastInvitation = ".invitation";
/// Tells a player's client to do something.
void Command(World& world, int player, const std::string& name, const std::string& text = "");
/// The same with a long text, which goes out compressed and in parts.
void LongCommand(World& world, int player, const std::string& name, const std::string& text, int64_t serial);
