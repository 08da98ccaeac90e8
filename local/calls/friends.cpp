/*
 * Answers the calls by which players ask for, accept and end friendships, block each other and
 * look others up. A request is kept as two entries, the asked player among the asker's kApplied
 * and the asker among the other's kApplicants, and most calls here change such lists through Know
 * and reply with the new ones. Apply is the one way in for requests, and Accept the one way to a
 * friendship, with its limit on both sides. Computer players can't make calls, so a timer answers
 * for them. The calls that find others share Choose, which turns numbers into cards in the order
 * it gets them.
 */
#include "engine/asset/Json.h"
#include "engine/text/Letters.h"
#include "engine/text/Text.h"
#include "local/Crowd.h"
#include "local/GameServer.h"
#include "local/People.h"
#include "local/Periods.h"
#include "local/Talk.h"
#include "server/calls/RPCCode.h"
#include "server/player/PlayerTagManager.h"

// A player with exactly this many friends is full already.
constexpr size_t kMostFriends = 20;
constexpr int kListed = 10;  // that a search or a recommendation shows

static Player& FindOther(World& world, const Player& player, const Value& number) {
  // Comes before the search, as the number may be that of a computer player.
  Crowd::Make(world);
  Player* const other = world.FindNumber(number.To(0));
  if (!other || other == &player) throw Refusal{RPCCode::UserNotExist};
  return *other;
}

static Dictionary RequestUpdateFriendSys(World& world, Player& player, const List&) {
  return FriendLists(world, player);
}

// ---------------------------------------------------------------- asking

static bool IsFull(const Player& player) { return Known(player, kFriends).size() >= kMostFriends; }

/// Makes friends of two players. The reply says if one of them has too many.
static Dictionary Accept(World& world, Player& player, Player& other) {
  constexpr int kIsFull = 1, kOtherIsFull = 2;
  // An empty reply means success, and callers test Size() for that. If both are full, `player`
  // hears only about himself.
  if (IsFull(player)) return {{"#friendOpError", kIsFull}};
  if (IsFull(other)) return {{"#friendOpError", kOtherIsFull}};
  MakeFriends(world, player, other);
  return {};
}

/// The request has its answer, so `asking` may ask again.
static void Forget(const World& world, Player& asked, Player& asking) {
  // Both halves of the request go together. A leftover in kApplicants would make Apply take the
  // next request for a repeated one and tell nobody.
  Know(world, asked, kApplicants, asking.Number, false);
  Know(world, asking, kApplied, asked.Number, false);
}

/// A player whom the services play takes some time, and accepts.
static void ExpectFriend(World& world, int asking, int asked) {
  // Real players answer through HandleFriendApply, so they get no timer.
  if (!Crowd::Has(asked)) return;
  constexpr double kPatience = 5;
  // Keeps the numbers instead of references and looks both players up when the time has come.
  world.Later(kPatience, [=, &world] {
    Player &first = *world.FindNumber(asking), &second = *world.FindNumber(asked);
    // The request may have gone during the wait, for example through Part, and then there is
    // nothing to accept.
    if (!Knows(second, kApplicants, asking)) return;
    if (Accept(world, second, first).Size() > 0) Forget(world, second, first);  // one of them has no room
    // Sent after a failure as well, because the asker's list has changed then too.
    Command(world, asking, "UpdateFriendSys");
  });
}
void ExpectFriends(World& world, const Player& player) {
  // Starts the wait anew for each request that is still open. The loop only sets timers, so the
  // list stays the same while it runs.
  for (const int asked : Known(player, kApplied)) ExpectFriend(world, player.Number, asked);
}

/// `player` asks `other`, who hears of it unless he has blocked him. Nobody tells `player` so.
static void Apply(World& world, Player& player, Player& other) {
  if (Knows(player, kFriends, other.Number)) return;
  // If one of them is full, Accept changes nothing and the code goes on below, so this becomes an
  // ordinary request that waits in both directions.
  if (Knows(player, kApplicants, other.Number) && Accept(world, player, other).Size() == 0) {  // both want it
    for (const int number : {player.Number, other.Number}) Command(world, number, "UpdateFriendSys");
    return;
  }
  // Has to come before the test for a block: the asker then sees his request as open, and
  // RemoveFromBlackList can find it later.
  Know(world, player, kApplied, other.Number);
  if (Knows(other, kBlocked, player.Number)) return;
  // Stops a repeated request from sending another command and starting another timer.
  if (Knows(other, kApplicants, player.Number)) return;  // `player` has asked before
  Know(world, other, kApplicants, player.Number);
  Command(world, other.Number, "UpdateFriendSys");
  ExpectFriend(world, player.Number, other.Number);
}

static Dictionary ApplyForFriend(World& world, Player& player, const List& arguments) {
  Apply(world, player, FindOther(world, player, arguments.at(0)));
  return {{"#myApplyList", ListOf(world, player, kApplied)}};
}
static Dictionary ApplyForFriendBatch(World& world, Player& player, const List& arguments) {
  // The argument is a text that holds a JSON list of numbers. One that FindOther refuses ends the
  // loop, so those after it aren't asked.
  const Value others = Json::Parse(arguments.at(0).Text());
  for (const Value& other : others.Items()) Apply(world, player, FindOther(world, player, other));
  return {{"#myApplyList", ListOf(world, player, kApplied)}};
}

static Dictionary HandleFriendApply(World& world, Player& player, const List& arguments) {
  Player& other = FindOther(world, player, arguments.at(0));
  Dictionary reply;
  // Without an open request nothing changes, and the reply just has the current lists.
  if (Knows(player, kApplicants, other.Number)) {
    // 1 accepts, and other values turn the request down.
    if (arguments.at(1).To(0) == 1) reply = Accept(world, player, other);
    // The reply is empty after a refusal and after a successful Accept. With an error the request
    // stays, so the player can make room and accept it later.
    if (reply.Size() == 0) Forget(world, player, other);
    Command(world, other.Number, "UpdateFriendSys");
  }
  // Read after the changes above, and added to an error instead of replacing it.
  for (const auto& [key, list] : FriendLists(world, player)) reply.Set(key, list);
  return reply;
}

static void Part(World& world, Player& player, Player& other) {
  // Goes through the pair in both directions: for players 5 and 9 it takes 9 out of three lists of
  // 5, then 5 out of those of 9. kBlocked stays as it is.
  for (const auto& [one, two] : {std::pair(&player, &other), std::pair(&other, &player)}) {
    for (const char* list : {kFriends, kApplied, kApplicants}) Know(world, *one, list, two->Number, false);
  }
  const int first = player.Number, second = other.Number;
  // Both leave the same talk, and the task holds plain numbers instead of references to the
  // players.
  world.Afterwards([=, &world] {
    for (const int member : {first, second}) world.Talks.Leave(FriendTalk(first, second), member);
  });
  // Only the other one needs the command, as `player` gets his lists in the reply.
  Command(world, other.Number, "UpdateFriendSys");
}

static Dictionary DissolveFriend(World& world, Player& player, const List& arguments) {
  Part(world, player, FindOther(world, player, arguments.at(0)));
  return FriendLists(world, player);
}

// ---------------------------------------------------------------- blocking

static Dictionary AddToBlackList(World& world, Player& player, const List& arguments) {
  Player& other = FindOther(world, player, arguments.at(0));
  Know(world, player, kBlocked, other.Number);
  // Only this half of the request goes. The other player's kApplied keeps its entry, so he notices
  // nothing, and unblocking him can bring the request back.
  if (Knows(player, kApplicants, other.Number)) Know(world, player, kApplicants, other.Number, false);
  return FriendLists(world, player);
}
static Dictionary RemoveFromBlackList(World& world, Player& player, const List& arguments) {
  Player& other = FindOther(world, player, arguments.at(0));
  Know(world, player, kBlocked, other.Number, false);
  // The block has to be lifted first, or Apply would stop at it. The roles are swapped here:
  // `other` is the one who asks.
  if (Knows(other, kApplied, player.Number)) Apply(world, other, player);  // the other one still waits for an answer
  return FriendLists(world, player);
}

// ---------------------------------------------------------------- meeting others

/// The players for whom `fits` is true, as entries of a list.
template <class F>
static List Choose(World& world, Player& player, const std::vector<int>& from, F fits) {
  List chosen;
  for (const int number : from) {
    Player* const other = world.FindNumber(number);
    if (!other || other == &player || !fits(*other)) continue;
    chosen.push_back(CardFor(world, player, *other));
    // Takes the first ten that fit, so callers must put the preferred numbers in front.
    if (chosen.size() == kListed) break;
  }
  return chosen;
}

/// The numbers of all players, real ones first.
static std::vector<int> Everybody(World& world) {
  Crowd::Make(world);
  std::vector<int> numbers;
  for (const auto& [userId, player] : world.Players()) {
    // 0 means that the player has no number yet, so nobody could find him by it.
    if (player.Number) numbers.push_back(player.Number);
  }
  // Downwards, which puts the real players before the crowd. GetRecommendFriends relies on this to
  // split the list.
  std::ranges::sort(numbers, std::greater());
  return numbers;
}

static Dictionary GetRecommendFriends(World& world, Player& player, const List&) {
  std::vector<int> numbers = Everybody(world);
  const auto firstOfCrowd = std::ranges::find_if(numbers, Crowd::Has);
  // Taken once, before sorting: the keys must not change while the sort compares them. A later
  // second gives the crowd another order.
  const std::string turn = std::to_string(static_cast<int>(world.Seconds()));
  // Shuffles only the crowd. Real players stay in front, and if there is no crowd in the list, the
  // range is empty.
  std::ranges::sort(firstOfCrowd, numbers.end(), {}, [&](int number) { return Crowd::Trait(number, turn, 1 << 20); });
  return {{"#recommendFriends", Choose(world, player, numbers, [&](const Player& other) {
             return !Knows(player, kFriends, other.Number) && !Knows(player, kApplied, other.Number) &&
                    !Knows(player, kBlocked, other.Number);
           })}};
}

static Dictionary SearchFriends(World& world, Player& player, const List& arguments) {
  const std::string wanted = InSmallLetters(std::string(Trim(arguments.at(0).Text())));
  return {{"#searchFriends", Choose(world, player, Everybody(world), [&](const Player& other) {
             const std::string tag = InSmallLetters(PlayerTagManager::Encode(other.Number));
             // An empty text is found at the start of any alias, so without the test for it an
             // empty search would match everybody.
             return wanted == tag || wanted == "#" + tag ||  // as his card shows it
                    (!wanted.empty() && InSmallLetters(other.Keys["UserAlias"].Text()).find(wanted) != wanted.npos);
           })}};
}

static Dictionary GetRecentMatchList(World& world, Player& player, const List&) {
  Crowd::Make(world);
  List met = ListOf(world, player, kMet);
  std::ranges::reverse(met);  // the last one first
  // Fills the list up to ten with computer players, in steps of 7 from a start that depends on the
  // player's number, so he sees the same ones each time. For number 1 the offsets before the
  // remainder are 3, 10, 17. The crowd must have enough players whom he hasn't met, as the loop
  // ends only when the list is full.
  for (int i = 0; met.size() < kListed; i++) {
    Player& other = *world.FindNumber(Crowd::First + (player.Number * 3 + i * 7) % Crowd::Size);
    Dictionary card = CardOf(world, other);
    // The first one was met an hour ago, the next one two hours ago. A player who is skipped
    // leaves a gap, since `i` counts on.
    card.Set("#tm", static_cast<int>(world.Seconds()) - kHour * (i + 1));
    if (!Knows(player, kMet, other.Number)) met.push_back(card);
  }
  return {{"#recentMatchList", met}};
}

/// What everybody may know of a player.
static Dictionary GetPlayerInfo(World& world, Player& player, const List& arguments) {
  Player other = FindOther(world, player, arguments.at(0));  // a copy: his record waits for his own calls
  if (!Crowd::Has(other.Number)) RestoreReputation(world, other);  // that of computer pilots stays as it is
  Dictionary shown = CardOf(world, other);
  shown.Remove("#lt");  // is for friends
  // Read from the copy after RestoreReputation, so the reply shows the reputation as of now.
  for (const char* key : {"OwnerPlanes", "Reputation", "GameEtc"}) shown.Set(key, other.Keys[key]);
  return {{"RequestUser", shown}};
}

static const Calls friendsCalls{
    {"RequestUpdateFriendSys", RequestUpdateFriendSys},
    {"ApplyForFriend", ApplyForFriend},
    {"ApplyForFriendBatch", ApplyForFriendBatch},
    {"HandleFriendApply", HandleFriendApply},
    {"DissolveFriend", DissolveFriend},
    {"AddToBlackList", AddToBlackList},
    {"RemoveFromBlackList", RemoveFromBlackList},
    {"GetRecommendFriends", GetRecommendFriends},
    {"SearchFriends", SearchFriends},
    {"GetRecentMatchList", GetRecentMatchList},
    {"GetPlayerInfo", GetPlayerInfo},
};
