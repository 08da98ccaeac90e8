#include "local/Seasons.h"

#include "config/CfgDataCollection.h"
#include "config/events/GamePeriods.h"
#include "config/online/LeagueMatchCfgData.h"
#include "engine/asset/Json.h"
#include "engine/text/DateTime.h"
#include "engine/text/Text.h"
#include "local/Crowd.h"
#include "local/Talk.h"
#include "local/Teams.h"

// Keys of the world: when the present season began, when those before it did, and who was best in the last one.
constexpr const char *kSeason = ".season", *kPastSeasons = ".pastSeasons", *kLastBest = ".lastBest";

// ---------------------------------------------------------------- times

static std::string Write(DateTime date) { return date.ToString("yyyy-MM-dd HH:mm:ss"); }

Dictionary Seasons::Time(const World& world) {
  const RankedSeason season(world.Seconds());
  return {{"startAt", Write(season.Begin)}, {"endAt", Write(season.End)}};
}

// ---------------------------------------------------------------- rankings

bool Seasons::HasFlown(const Player& player) { return Crowd::Has(player.Number) || player.Keys.Has(kHasFlown); }

List Seasons::BestPlayers(const World& world, const std::string& medals, size_t count) {
  std::vector<std::pair<int, const Player*>> players;
  for (const auto& [userId, player] : world.Players()) {
    const int won = player.Keys.GetInt(medals);
    const bool isIn = medals == "VSPoint" || HasFlown(player);
    if (player.Number && isIn && won > 0) players.emplace_back(-won, &player);
  }
  std::ranges::stable_sort(players, {}, &std::pair<int, const Player*>::first);
  List best;
  for (const auto& [won, player] : players) {
    if (best.size() == count) break;
    Dictionary line{{"VSPoint", -won}, {"Rank", static_cast<int>(best.size()) + 1}};
    for (const char* key : {"id", "UserAlias", "UserAvatar", "Exp", "TeamId"}) line.Set(key, player->Keys[key]);
    best.push_back(line);
  }
  return best;
}

List Seasons::BestTeams(World& world) {
  std::vector<Dictionary> teams;
  for (const int number : Teams::All(world)) {
    const Dictionary team = Teams::Show(world, number);
    Dictionary& line = teams.emplace_back();
    for (const char* key : {"id", "TN", "TA", "TC", "TMC", "HV"}) line.Set(key, team[key]);
  }
  std::ranges::stable_sort(teams, std::greater(), [](const Dictionary& team) { return team.GetInt("HV"); });
  if (teams.size() > kListed) teams.resize(kListed);
  List best;
  for (Dictionary& team : teams) {
    team.Set("Rank", static_cast<int>(best.size()) + 1);
    best.push_back(team);
  }
  return best;
}

List Seasons::LastBest(World& world) { return Read(world.Common(), kLastBest).Items(); }

// ---------------------------------------------------------------- the end of a season

/// The tier that a place belongs to: "4-10". None for those behind the last one.
static const LeagueMatchCfg* TierOf(int rank) {
  for (const LeagueMatchCfg& tier : CfgDataCollection::Get<LeagueMatchCfgData>()->GetList()) {
    const auto ends = Split(tier.title, '-');
    if (rank >= ParseNumber<int>(ends.front()).value_or(0) && rank <= ParseNumber<int>(ends.back()).value_or(0)) {
      return &tier;
    }
  }
  return nullptr;
}

static void Reward(Player& player, const char* key, int diamonds) {
  if (diamonds > 0 && !Crowd::Has(player.Number)) player.Keys.Set(key, player.Keys.GetInt(key) + diamonds);
}

void Seasons::RewardPlayers(World& world) {
  for (const Value& line : BestPlayers(world, "SeasonVSPoint", SIZE_MAX)) {
    const auto* const tier = TierOf(line["Rank"].To(0));
    if (tier) Reward(*world.FindNumber(line["id"].To(0)), "SeasonReward", tier->personRwd);
  }
}

/// The most successful begin the next season with fewer medals.
static void Downgrade(Player& player) {
  const int medals = player.Keys.GetInt("SeasonVSPoint");
  for (const DowngradeCfg& band : CfgDataCollection::Get<LeagueMatchCfgData>()->GetDownGradeList()) {
    const bool isIn = medals >= band.fromDown && (band.fromTop == -1 || medals < band.fromTop);
    if (isIn) player.Keys.Set("SeasonVSPoint", band.to);
  }
}

/// Rewards the members of the best teams. Then players begin the next season without honour, and those of the services
/// with some.
void Seasons::RewardTeams(World& world) {
  const std::string season = world.Common().Keys[kSeason].Text();
  for (const Value& line : BestTeams(world)) {
    const auto* const tier = TierOf(line["Rank"].To(0));
    Teams::Change(world, line["id"].To(0), [&](Dictionary& team) {
      for (const auto& [number, entry] : Dictionary(team["members"].Entries())) {
        const int memberId = NumberOf(number);
        Player& player = *world.FindNumber(memberId);
        if (tier && HasFlown(player)) Reward(player, "TeamSeasonReward", tier->leagueMatchRwd);
        Dictionary member = entry.Entries();
        member.Set("HV", Crowd::Has(memberId) ? Crowd::Trait(memberId, "honour " + season, 900) : 0);
        Teams::SetEntry(team, "members", memberId, member);
      }
    });
  }
}

/// The best players of a season before the first one, so that a new world has some to show.
static List FirstBest(const World& world, size_t places) {
  List best = Seasons::BestPlayers(world, "VSPoint", places);
  for (Value& line : best) {
    constexpr int kSeasons = 3;  // that it took to win so many medals
    Dictionary then = line.Entries();
    then.Set("VSPoint", then.GetInt("VSPoint") / kSeasons);
    line = std::move(then);
  }
  return best;
}

void Seasons::Renew(World& world) {
  constexpr int kPlaces = 3;
  Crowd::Fly(world);
  const std::string present = Time(world)["startAt"].Text();
  const std::string known = world.Common().Keys[kSeason].Text();
  if (known == present) return;
  // No season ends twice. One comes again when a clock that was ahead has been put right.
  const bool comesAgain = Read(world.Common(), kPastSeasons).Entries().Has(present);
  Edit<Dictionary>(world.Common(), kPastSeasons, [&](Dictionary& past) { past.Set(known, 1); });
  if (comesAgain) return world.Common().Keys.Set(kSeason, present);
  Teams::Make(world);  // with the players of the services
  const List best = known.empty() ? FirstBest(world, kPlaces) : BestPlayers(world, "SeasonVSPoint", kPlaces);
  world.Common().Keys.Set(kLastBest, Json::Write(best));
  world.Common().Keys.Set(kSeason, present);
  if (known.empty()) return;
  RewardPlayers(world);
  RewardTeams(world);
  for (const auto& [userId, each] : world.Players()) {
    if (!each.Number) continue;
    Player& player = *world.FindNumber(each.Number);
    Downgrade(player);
    player.Keys.Remove(kHasFlown);
    if (!Crowd::Has(player.Number)) Command(world, player.Number, "ActiveUpdateProfile");
  }
}
