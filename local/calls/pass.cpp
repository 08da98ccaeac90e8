/*
 * Runs the season pass: players buy tickets and levels, turn finished tasks into score, take the
 * rewards of their levels and see rankings. The state is one record per player under
 * "GoldenHelmet", with score "sc", ticket "ti", finished tasks in "task" and received rewards in
 * "recLev". The level isn't stored but worked out from the score, so whatever raises a level does
 * it by raising "sc". Changes go through Edit with their checks inside, and paying or giving
 * rewards follows once it has returned. Rankings change no record and compute each line when
 * asked.
 */
#include "config/CfgDataCollection.h"
#include "config/events/GoldenHelmetCfgData.h"
#include "engine/text/Text.h"
#include "local/Crowd.h"
#include "local/GameServer.h"
#include "local/Goods.h"
#include "local/People.h"
#include "local/Periods.h"
#include "server/calls/RPCCode.h"

// The season pass. Each call begins a new season when it is due: see Periods.cpp.

static const GoldenHelmetCfgData& Table() { return *CfgDataCollection::Get<GoldenHelmetCfgData>(); }

// GetSeasonAtGivenTime gives null between seasons, and nothing can be bought then.
static void RequireSeason(const World& world) { CheckDue(Table().GetSeasonAtGivenTime(world.Seconds()) != nullptr); }

// ---------------------------------------------------------------- what diamonds buy

static void AddLevels(Dictionary& record, int levels) {
  const int score = record.GetInt("sc"), level = Table().GetLevel(score);
  // Refuses zero, negative counts and levels beyond the last one. Callers rely on this and don't
  // check the count themselves.
  CheckDue(levels > 0 && level + levels <= Table().MaxLevel());
  // Adds the distance between the two levels' lowest scores, so the progress within the level
  // isn't lost. If level 2 starts at 100 and level 4 at 300, a score of 130 plus 2 levels becomes
  // 330.
  record.Set("sc", score + Table().GetMinScore(level + levels) - Table().GetMinScore(level));
}

static Dictionary PurchaseGoldenHelmetTicket(World& world, Player& player, const List& arguments) {
  RequireSeason(world);
  // Lives outside the lambda because the price is needed after it.
  Ref<GoldenHelmetCfgTicket> ticket;
  Edit<Dictionary>(player, "GoldenHelmet", [&](Dictionary& record) {
    ticket = Table().GetTicketAt(arguments.at(0).To(0), Table().GetLevel(record.GetInt("sc")));
    // 0 in "ti" means no ticket yet, so a second one can't be bought in the same record.
    CheckDue(ticket && record.GetInt("ti") == 0);
    record.Set("ti", ticket->id);
    // AddLevels may refuse, for example near the last level. Pay is then never reached.
    if (ticket->addLevel > 0) AddLevels(record, ticket->addLevel);
  });
  Pay(player, ResCost(CostType::diamond, ticket->price));
  return {};
}

static Dictionary PurchaseGoldenHelmetLevel(World& world, Player& player, const List& arguments) {
  RequireSeason(world);
  const int levels = arguments.at(0).To(0);
  Edit<Dictionary>(player, "GoldenHelmet", [&](Dictionary& record) { AddLevels(record, levels); });
  // AddLevels has accepted the count by now, so it is positive and the price can't turn negative.
  // 3 levels at 100 diamonds cost 300.
  Pay(player, ResCost(CostType::diamond, levels * Table().DiamondPerLev));
  return {};
}

void UseSeasonCard(const World& world, Player& player, const std::string& cardId, int count) {
  const auto parts = Split(cardId, '_');
  const auto season = Table().GetSeasonAtGivenTime(world.Seconds());
  // `season` must be tested first, as its number is read at the end. The id needs exactly two
  // parts, and a card of another season doesn't count.
  CheckDue(season && parts.size() == 2 &&
           Table().GetSeasonOfCard(std::string(parts[0]), world.Seconds()) == season->number);
  // The second part is the number of levels per card: with "_5" at the end, 2 cards give 10. Text
  // that isn't a number becomes 0, which AddLevels refuses.
  const int levels = ParseNumber<int>(parts[1]).value_or(0) * count;
  Edit<Dictionary>(player, "GoldenHelmet", [&](Dictionary& record) { AddLevels(record, levels); });
}

// ---------------------------------------------------------------- what is earned

static Dictionary ReceiveGoldenHelmetTaskScore(World&, Player& player, const List& arguments) {
  const auto task = Table().GetTask(arguments.at(0).To(0));
  if (!task) throw Refusal{RPCCode::ArgumentDismatchCode};
  Edit<Dictionary>(player, "GoldenHelmet", [&](Dictionary& record) {
    Dictionary progress = record["task"].Entries();
    const std::string id = std::to_string(task->id);
    // Tasks with a `cond` other than 0 are only for players with a ticket.
    CheckDue(progress.GetInt(id) >= task->targetAmount && (task->cond == 0 || record.GetInt("ti") > 0));
    // -1 marks the task as received: it is below the target, so the check above refuses a second
    // time.
    progress.Set(id, -1);
    record.Set("task", progress);
    record.Set("sc", record.GetInt("sc") + task->score);
  });
  return {};
}

constexpr int kPlatinum = 1, kGolden = 2;  // bits of what was received

/// Notes these rows of a level's rewards as received, and gives those that the player hadn't received before.
static std::string Take(const Player& player, int seasonId, Dictionary& received, int level, int rows) {
  const std::string key = std::to_string(level);
  // Keeps only the bits that are new. If the platinum reward was taken before (1) and both rows
  // are asked for (3), `added` is 2 and 3 is stored. A level without an entry reads as 0.
  const int before = received.GetInt(key), added = rows & ~before;
  // Changes only the caller's dictionary, which the caller must put back into the record.
  received.Set(key, before | rows);
  std::string rewards = added & kPlatinum ? Table().GetPlatinumRwd(level) : "";
  const auto owns = [&](const std::string& resId) { return Owns(player, resId); };
  const std::string golden = added & kGolden ? Table().GetSeasonRwd(level, seasonId, owns) : "";
  // The comma separates two rewards, so it is left out when one of them is empty.
  if (!rewards.empty() && !golden.empty()) rewards += ",";
  return rewards + golden;
}

static Dictionary ReceiveReward(Player& player, int level, int row) {
  std::string reward;
  Edit<Dictionary>(player, "GoldenHelmet", [&](Dictionary& record) {
    // The platinum row is open to everybody who has reached the level, the golden one only with a
    // ticket.
    CheckDue(level >= 1 && level <= Table().GetLevel(record.GetInt("sc")) &&
             (row == kPlatinum || record.GetInt("ti") > 0));
    Dictionary received = record["recLev"].Entries();
    reward = Take(player, record.GetInt("id"), received, level, row);
    record.Set("recLev", received);
  });
  // Empty when this row was received before or the level has nothing in it.
  CheckDue(!reward.empty());
  GiveRewards(player, reward);
  return {};
}

static Dictionary ReceiveAllGoldenHelmetLevReward(World&, Player& player, const List&) {
  std::vector<std::string> rewards;
  Edit<Dictionary>(player, "GoldenHelmet", [&](Dictionary& record) {
    Dictionary received = record["recLev"].Entries();
    // Without a ticket only the platinum bit gets noted, so a player who buys one later can still
    // collect the golden rewards of the levels he has passed.
    const int rows = record.GetInt("ti") > 0 ? kPlatinum | kGolden : kPlatinum;
    // Starts at level 1 each time. Levels that were received before yield an empty text.
    for (int level = 1; level <= Table().GetLevel(record.GetInt("sc")); level++) {
      rewards.push_back(Take(player, record.GetInt("id"), received, level, rows));
    }
    record.Set("recLev", received);
  });
  for (const std::string& reward : rewards) GiveRewards(player, reward);
  return {};
}

// ---------------------------------------------------------------- rankings

/// Players of the services begin each season anew, too, and gain score until its end.
static std::pair<int, int> ScoreAndTicket(const World& world, const Player& player) {
  const auto season = Table().GetLastSeason(world.Seconds());
  if (Crowd::Has(player.Number)) {
    // The end of the season caps the time, so scores stand still after it. Without a season it is
    // 0.
    const double played = season ? std::min(world.Seconds(), season->closeTimestamp) - season->startTimestamp : 0;
    // The trait is the score of one week: with 300 and 14 days played, the score is 600.
    const double score = played / (7 * kDay) * Crowd::Trait(player.Number, "weekly score", 450);
    // The comparison becomes 1 or 0, so those with trait 0 have a ticket.
    return {static_cast<int>(score), Crowd::Trait(player.Number, "ticket", 4) == 0};
  }
  // Without any season the record is empty, and both values read as 0.
  const Dictionary record = season ? PassOfSeason(player, *season) : Dictionary();
  return {record.GetInt("sc"), record.GetInt("ti")};
}

/// A line of the ranking. Its number puts level and ticket before the score.
static Dictionary Line(const World& world, const Player& player) {
  const auto [score, ticket] = ScoreAndTicket(world, player);
  // Level 12 with ticket 1 and score 5400 gives 121 * 1e10 + 5400 = 1210000005400. The ticket is
  // capped at 9 so that it can't spill into the level, and an int score always stays below 1e10.
  Dictionary line{{"#rkSc", (Table().GetLevel(score) * 10.0 + std::min(ticket, 9)) * 1e10 + score}};
  for (const char* key : {"id", "TeamId", "UserAlias", "UserAvatar", "Exp"}) line.Set(key, player.Keys[key]);
  return line;
}

/// The best first.
static List Rank(const World& world, const std::function<bool(const Player&)>& isIn) {
  constexpr size_t kMost = 100;
  std::vector<Dictionary> lines;
  for (const auto& [userId, player] : world.Players()) {
    // Players without a number are left out.
    if (player.Number && isIn(player)) lines.push_back(Line(world, player));
  }
  // Stable, so equal players keep the order that they have in Players().
  std::ranges::stable_sort(lines, std::greater(), [](const Dictionary& line) { return line.GetDouble("#rkSc"); });
  // Cut only after sorting, so that the best remain. The player who asks may drop out too.
  if (lines.size() > kMost) lines.resize(kMost);
  List ranking;
  for (Dictionary& line : lines) {
    // Counts the lines before this one, so ranks start at 1, and equal scores still get different
    // ranks.
    line.Set("#rank", static_cast<int>(ranking.size()) + 1);
    ranking.push_back(line);
  }
  return ranking;
}

static Dictionary GetGoldenHelmetTopPlayers(World& world, Player&, const List&) {
  return {{"#topPlayers", Rank(world, [](const Player&) { return true; })}};
}
static Dictionary GetGoldenHelmetTeammates(World& world, Player& player, const List&) {
  const int team = player.Keys.GetInt("TeamId");
  return {{"#teammates", Rank(world, [&](const Player& other) {
             // Comparing addresses works because Rank passes the world's own records, not copies.
             // The player is in his own list even without a team.
             return &other == &player || (team > 0 && other.Keys.GetInt("TeamId") == team);
           })}};
}
static Dictionary GetGoldenHelmetFriends(World& world, Player& player, const List&) {
  return {{"#friends", Rank(world, [&](const Player& other) {
             // Nobody is among his own friends, so the player has to be let in separately.
             return &other == &player || Knows(player, kFriends, other.Number);
           })}};
}

// TryRefreshGoldenHelmet has nothing to do itself, as any call begins a season that is due. The
// calls for single rewards differ only in the row they pass to ReceiveReward.
static const Calls passCalls{
    {"TryRefreshGoldenHelmet", [](World&, Player&, const List&) { return Dictionary(); }},
    {"PurchaseGoldenHelmetTicket", PurchaseGoldenHelmetTicket},
    {"PurchaseGoldenHelmetLevel", PurchaseGoldenHelmetLevel},
    {"ReceiveGoldenHelmetTaskScore", ReceiveGoldenHelmetTaskScore},
    {"ReceiveGoldenHelmetPlatinumReward",
     [](World&, Player& player, const List& level) { return ReceiveReward(player, level.at(0).To(0), kPlatinum); }},
    {"ReceiveGoldenHelmetGoldenReward",
     [](World&, Player& player, const List& level) { return ReceiveReward(player, level.at(0).To(0), kGolden); }},
    {"ReceiveAllGoldenHelmetLevReward", ReceiveAllGoldenHelmetLevReward},
    {"GetGoldenHelmetTopPlayers", GetGoldenHelmetTopPlayers},
    {"GetGoldenHelmetTeammates", GetGoldenHelmetTeammates},
    {"GetGoldenHelmetFriends", GetGoldenHelmetFriends},
};
