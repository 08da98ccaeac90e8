#pragma once

/// The numbers of the kinds of messages, as the service carries them.
namespace MessageKind {
constexpr int Command = 12, CommandPart = 18, TeamChat = 30, WorldChat = 31, FriendChat = 32, LuckyChest = 33,
              TeamAction = 40, UserAction = 41, BattleInvite = 42, GroupBattle = 43;
}
