#include "engine/text/DateTime.h"
#include "local/Crowd.h"
#include "local/GameServer.h"
#include "local/Goods.h"
#include "local/People.h"
#include "local/Talk.h"
#include "local/Teams.h"

/// What everybody may know of a player.
static Dictionary Card(const Player& player, std::initializer_list<const char*> keys) {
  Dictionary card;
  for (const char* key : keys) card.Add(key, player.Keys[key]);
  return card;
}

/// Ranked seasons begin every second Monday.
static Dictionary SeasonTime(const World& world) {
  constexpr int kSeason = 14 * 86400;
  constexpr double kZone = 28800, kFirstMonday = 4 * 86400;
  const double start = std::floor((world.Seconds() + kZone - kFirstMonday) / kSeason) * kSeason + kFirstMonday;
  const auto date = [](double seconds) { return DateTime::FromUnix(seconds).ToString("yyyy-MM-dd HH:mm:ss"); };
  return {{"startAt", date(start)}, {"endAt", date(start + kSeason)}};
}

/// Whom he knows, and where he hears of them.
static Dictionary Company(World& world, Player& player) {
  MeetCrowd(world, player);
  Dictionary company = FriendLists(world, player);
  for (const auto& [key, value] : Teams::Reply(world, player)) company.Add(key, value);
  const std::string gifts = TakeGifts(player);
  if (!gifts.empty()) company.Add("#giftMsg", gifts);
  company.Add("ChatRoomConvId", kWorldTalk);
  company.Add("SysConvId", SystemTalk(player.Number));
  return company;
}

static Dictionary UpdateUserProfile(World& world, Player& player, const List&) {
  Dictionary reply = Company(world, player);
  for (const auto& [key, value] : player.Keys) reply.Set(key, value);
  return reply;
}

static Dictionary Login(World& world, Player& player, const List& arguments) {
  if (!player.Number) world.Begin(player);
  player.Keys.Set(kLastLogin, world.Seconds());
  world.Afterwards([&world, number = player.Number] { world.Talks.Join(SystemTalk(number), number); });
  Dictionary reply = UpdateUserProfile(world, player, arguments);
  reply.Set("SeasonTime", SeasonTime(world));
  return reply;
}

static Dictionary CheckHasProfile(World&, Player& player, const List&) {
  if (!player.Number) return {};
  return {{"profile", Card(player, {"id", "UserAlias", "UserAvatar", "Exp"})}};
}

/// Whose the id of a store's account is.
static Dictionary CheckAccount(World& world, Player& player, const List& arguments) {
  const std::string storeId = arguments.at(0).Text();
  if (storeId.empty()) return {};
  for (const auto& [userId, other] : world.Players()) {
    for (const char* store : {"GameCenterId", "GooglePlayId", "AmazonId"}) {
      if (other.Keys[store].Text() != storeId) continue;
      if (&other == &player) return {};
      Dictionary data = Card(other, {"UserAlias", "Exp"});
      data.Add("UserId", userId);
      return {{"SwitchBindingData", data}};
    }
  }
  return {{"RecommendToBinding", 1}};
}

static Dictionary CompleteTutorialStageBatch(World&, Player& player, const List& arguments) {
  const Value finished = ReadJson(arguments.at(0), ValueKind::List);
  Edit<Dictionary>(player, "TutorialStage", [&](Dictionary& stages) {
    for (const Value& stage : finished.Items()) stages.Set(stage.Text(), 1);
  });
  return {};
}

static const Calls calls{
    {"Login", Login},
    {"UpdateUserProfile", UpdateUserProfile},
    {"CheckHasProfile", CheckHasProfile},
    {"CheckAccount", CheckAccount},
    {"CompleteTutorialStageBatch", CompleteTutorialStageBatch},
};
