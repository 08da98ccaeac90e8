#include "config/CfgDataCollection.h"
#include "config/ResCost.h"
#include "config/settings/MiscCfgData.h"
#include "local/Crowd.h"
#include "local/Deeds.h"
#include "local/GameServer.h"
#include "local/Goods.h"
#include "local/People.h"
#include "local/Periods.h"
#include "local/Talk.h"
#include "server/calls/RPCCode.h"

/// Nothing to do: commands reach each player from the beginning.
static Dictionary SubscribeSysConv(World&, Player&, const List&) { return {}; }

// ---------------------------------------------------------------- to the world

/// Some lines a day are free, for more the player pays.
static void CountLine(const World& world, Player& player) {
  const auto& limits = CfgDataCollection::Get<MiscCfgData>();
  constexpr double kTolerance = 5;  // the last line may have come late
  Edit<Dictionary>(player, "ChatEtc", [&](Dictionary& counts) {
    const double last = counts.GetDouble("t"), now = world.Seconds();
    if (now - last < limits->Get("WorldChatTimeLimit", 10.f) - kTolerance) throw Refusal{RPCCode::ForbiddenCode};
    const int free = ClockOf(world, player).IsToday(last) ? counts.GetInt("fn") : 0;
    if (free >= limits->WorldChatFreeCount) Pay(player, ResCost(limits->Get("WorldChatCost", std::string())));
    counts.Set("t", now);
    counts.Set("fn", std::min(free + 1, limits->WorldChatFreeCount));
  });
}

static Dictionary SendWordlMsg(World& world, Player& player, const List& arguments) {
  const auto& limits = CfgDataCollection::Get<MiscCfgData>();
  const bool isOpen = LevelOf(player) >= limits->Get("WorldChatLimitLev", 0);
  if (!isOpen || player.Keys.GetDouble("ForbiddenChatTime") > world.Seconds()) throw Refusal{RPCCode::ForbiddenCode};
  CountLine(world, player);
  const Value message = Json::Parse(arguments.at(0).Text());
  Post(world, kWorldTalk, ChatLine(world, player, MessageKind::WorldChat, message["text"].Text()), player.Number);
  return {};
}

/// Tells the winner himself; others hear of it by his own message.
static Dictionary SendLuckyChestMsg(World& world, Player& player, const List& arguments) {
  const Value message = Json::Parse(arguments.at(0).Text());
  Post(world, SystemTalk(player.Number),
       {{"type", MessageKind::LuckyChest},
        {"text", ""},
        {"_alias", player.Keys["UserAlias"]},
        {"_luckyPlane", message["_luckyPlane"].To(0)},
        {"_fromExchange", message["_fromExchange"].To(false)}});
  return {};
}

// ---------------------------------------------------------------- to one player

static Dictionary SendBattleInviteMsg(World& world, Player& player, const List& arguments) {
  Player* const guest = world.FindNumber(arguments.at(8).To(0));
  if (!guest || Knows(*guest, kBlocked, player.Number)) return {};
  if (Crowd::Has(guest->Number) && world.Invited) {
    world.Invited(guest->Number, arguments.at(2).Text(), arguments.at(3).To(0));
    return {};
  }
  PostInvitation(world, player, guest->Number,
                 {{"_serverAddress", arguments.at(0).Text()},
                  {"_lobbyName", arguments.at(1).Text()},
                  {"_groupId", arguments.at(2).Text()},
                  {"_position", arguments.at(3).To(0)},
                  {"_alternativePositions", arguments.at(4).Items()},
                  {"_gameMode", arguments.at(5).To(0)},
                  {"_clientId", arguments.at(7).Text()}});
  return {};
}

// ---------------------------------------------------------------- order

/// Two players are enough to silence one for a while.
static Dictionary ReportUser(World& world, Player& player, const List& arguments) {
  constexpr const char* kReporters = ".reporters";
  constexpr int kEnough = 2;
  Player* const reported = world.FindNumber(arguments.at(0).To(0));
  if (!reported || reported == &player) throw Refusal{RPCCode::UserNotExist};
  if (Knows(*reported, kReporters, player.Number)) throw Refusal{RPCCode::AlreadyReportUser};
  Know(world, *reported, kReporters, player.Number);
  if (Known(*reported, kReporters).size() != kEnough) return {};
  const auto end = static_cast<int64_t>(world.Seconds()) + kSilence;
  reported->Keys.Set("ForbiddenChatTime", end);
  Command(world, reported->Number, "ForbiddenChat", std::to_string(end));
  return {};
}

static Dictionary ReportSendMsgTask(World&, Player& player, const List& arguments) {
  const Value counts = Json::Parse(arguments.at(0).Text());
  for (const auto type : {DeedType::MessageToTeam, DeedType::MessageToFriend}) {
    const int count = counts[std::to_string(static_cast<int>(type))].To(0);
    if (count > 0) CountDeed(player, type, 0, count);
  }
  return {};
}

static const Calls chatCalls{
    {"SubscribeSysConv", SubscribeSysConv},
    {"SendWordlMsg", SendWordlMsg},
    {"SendLuckyChestMsg", SendLuckyChestMsg},
    {"SendBattleInviteMsg", SendBattleInviteMsg},
    {"ReportUser", ReportUser},
    {"ReportSendMsgTask", ReportSendMsgTask},
};
