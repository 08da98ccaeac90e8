#pragma once
#include "local/World.h"

// How players know each other. Everybody keeps a list of others in each of these keys, by their numbers:
constexpr const char* kFriends = ".friends";
constexpr const char* kApplied = ".applied";        // whom he has asked
constexpr const char* kApplicants = ".applicants";  // who has asked him
constexpr const char* kBlocked = ".blocked";
constexpr const char* kMet = ".met";  // in battles

/// And when he was here last.
constexpr const char* kLastLogin = ".login";

/// A new name, as all others will see it.
std::string ReadName(const Value& text);
/// Whether another player has this name, or will have it.
bool IsOfAnother(const World& world, const Player& player, const std::string& name);

bool Knows(const Player& player, const char* list, int other);
std::vector<int> Known(const Player& player, const char* list);
/// Takes another player into a list, as of now, or out of it.
void Know(const World& world, Player& player, const char* list, int other, bool known = true);

/// What lists of players say of one.
Dictionary CardOf(World& world, Player& player);
/// The same for one who looks at him: with the number of their common friends.
Dictionary CardFor(World& world, const Player& player, Player& other);
/// A list in the form of replies. Those who play themselves come before those whom the services play.
List ListOf(World& world, Player& player, const char* list);
/// All of them, under the names of replies.
Dictionary FriendLists(World& world, Player& player);

/// Both become friends, and have a conversation.
void MakeFriends(World& world, Player& one, Player& other);
/// Once he is old enough for friends, he has some among the players of the services.
void MeetCrowd(World& world, Player& player);

/// Gives the notices of gifts that wait for him, each once: the text of "#giftMsg", empty when there are none.
std::string TakeGifts(Player& player);
/// Lets him know that another player has given him something: "FJ_101".
void NoticeGift(World& world, const Player& from, Player& to, const std::string& resId, int amount = 1);
/// What friends who are played by the services give him once: a plane, and two coats.
void ReceiveFirstGifts(World& world, Player& player);
