#pragma once
#include "local/World.h"

// How players know each other. Everybody keeps a list of others in each of these keys, by their numbers:
constexpr const char* kFriends = ".friends";
constexpr const char* kApplied = ".applied";        // to whom he has sent requests
constexpr const char* kApplicants = ".applicants";  // who has sent him requests
constexpr const char* kBlocked = ".blocked";
constexpr const char* kMet = ".met";  // in battles

/// When the player was here last.
constexpr const char* kLastLogin = ".login";

/// Reads a new name, as all others will see it.
std::string ReadName(const Value& text);
/// Whether another player has this name, or is called so until he chooses one: "Pilot1002".
bool IsOfAnother(const World& world, const Player& player, const std::string& name);

bool Knows(const Player& player, const char* list, int other);
std::vector<int> Known(const Player& player, const char* list);
/// Adds another player to a list, dated now, or removes him from it.
void Know(const World& world, Player& player, const char* list, int other, bool known = true);

/// What lists of players say of a player.
Dictionary CardOf(World& world, Player& player);
/// The same for `player`, who looks at `other`: with the number of their common friends.
Dictionary CardFor(World& world, const Player& player, Player& other);
/// A list in the form of replies. Those who play themselves come before those whom the services play.
List ListOf(World& world, Player& player, const char* list);
/// All lists of a player, under the names of replies.
Dictionary FriendLists(World& world, Player& player);

/// Makes two players friends, with a conversation of their own.
void MakeFriends(World& world, Player& one, Player& other);
/// Called at a login: players whom the services play still answer his requests, if the services have ended before.
void ExpectFriends(World& world, const Player& player);
/// Once the player's level is high enough for friends, he gets some among the players of the services.
void MeetCrowd(World& world, Player& player);

/// Gives the notices of gifts that wait for him, each once: the text of "#giftMsg", empty when there are none.
std::string TakeGifts(Player& player);
/// Tells `to` that another player has given him something: "FJ_101".
void NoticeGift(World& world, const Player& from, Player& to, const std::string& resId, int amount = 1);
/// What the player's friends among the players of the services give him once: a plane, and two coats.
void ReceiveFirstGifts(World& world, Player& player);
