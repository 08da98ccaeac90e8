/*
 * Counts what an online battle pays one player, then adds facts about the battle. Calc sends
 * events and duels of teams to different functions, which build up the result in one shared Count.
 * Practice adds no amounts but still gets the facts, while free flight gives an empty dictionary.
 * Prices from the tables depend on an area, which is looked up from the player's medals.
 */
#include "battle/flow/rewards/OnlineRewards.h"

#include <cmath>

#include "battle/flow/rewards/BattleResultCalcSimulator.h"
#include "battle/flow/status/BattleStatus_Online.h"
#include "config/CfgDataCollection.h"
#include "config/modes/GameMode.h"
#include "config/modes/GameModeHelper.h"
#include "config/online/MedalEtcCfgData.h"
#include "config/online/OnlineGameRwdCfgData.h"

using Simulator = BattleResultCalcSimulator;

namespace {

/// One player's rewards while they are counted.
struct Count {
  // The count only refers to the status and the player, so both must outlive it.
  const BattleStatus_Online& Status;
  const RewardedPlayer& Player;
  // Computed from Status, so it has to stay declared after it.
  const int Area = CfgDataCollection::Get<MedalEtcCfgData>()->GetArea(Status.medal);
  Dictionary Result{{"gold", 0}, {"exp", 0}};

  void Add(const char* key, int amount) { Result.Set(key, Result.GetInt(key) + amount); }
  /// Adds an amount of the tables, multiplied by `times`.
  void AddParam(const std::string& name, float times = 1) {
    const auto share = [&](const OnlineGameRwdCfgData& table) {
      // Rounds down after multiplying, which moves a negative share away from zero: 10 times -0.25
      // gives -3.
      return static_cast<int>(std::floor(static_cast<float>(table.GetParamValue(Area, name)) * times));
    };
    Add("gold", share(*CfgDataCollection::Get<OnlineGameRwdGoldCfgData>()));
    Add("exp", share(*CfgDataCollection::Get<OnlineGameRwdExpCfgData>()));
  }
  void DrawCrystals() {
    Simulator::CalcRewardPowerCrystal_WithSeed(Result, Status.gameMode, Area, Player, Status.seed);
  }
};

int WinNumber(GameResult result) { return result == GameResult::Win ? 1 : result == GameResult::Lose ? -1 : 0; }

/// The areas of all pilots that the player has shot down.
std::vector<int> Kills(const BattleStatus_Online& status) {
  std::vector<int> areas;
  const std::string self = std::to_string(status.hashCode);
  for (const Value& event : status.events) {
    const auto kind = event["e"].To(0);
    // The hash code is compared as text. Each matching event makes an entry, so a pilot who was
    // shot down twice counts twice.
    if (kind != static_cast<int>(BattleEventsCode::ShootDownPlayerPlane) || event["p1"].Text() != self) continue;
    areas.push_back(CfgDataCollection::Get<MedalEtcCfgData>()->GetArea(event["p2"].To(0)));
  }
  return areas;
}

// ---------------------------------------------------------------- teams against each other

struct VersusRule {
  GameMode Mode;
  const char* Win;
  // Pointers to the table's methods let AddVersus pay for kills in each of these modes with the
  // same loop.
  int (MedalEtcCfgData::*KillGold)(int area) const;
  int (MedalEtcCfgData::*KillExp)(int area) const;
};
/// The other sizes of teams only change medals.
constexpr VersusRule kVersus[] = {
    {GameMode::REALTIME_VER_1V1, "rwd_1v1", &MedalEtcCfgData::Get1v1KillGold, &MedalEtcCfgData::Get1v1KillExp},
    {GameMode::REALTIME_VER_2V2, "rwd_2v2", &MedalEtcCfgData::Get2v2KillGold, &MedalEtcCfgData::Get2v2KillExp},
    {GameMode::REALTIME_VER_4V4, "rwd_4v4", &MedalEtcCfgData::Get4v4KillGold, &MedalEtcCfgData::Get4v4KillExp},
};

int MedalChange(const BattleStatus_Online& status, const RewardedPlayer& player) {
  // The scores decide the outcome for medals, not gameResult; equal scores are a draw.
  const int lead = status.OwnScore() - status.OpponentScore();
  const float opponents = status.camp == Camp::Blue ? status.avgMedal_red : status.avgMedal_blue;
  const int change = player.MedalChange(lead > 0 ? 1 : lead < 0 ? -1 : 0, static_cast<float>(status.medal), opponents);
  // Without a legal finish a gain is dropped but a loss stays: 12 becomes 0, -8 remains -8.
  return status.legalFinishGame ? change : std::min(change, 0);
}

void AddVersus(Count& count) {
  const BattleStatus_Online& status = count.Status;
  const auto rule = std::ranges::find(kVersus, status.gameMode, &VersusRule::Mode);
  const bool isPaid = rule != std::end(kVersus);
  const auto medals = CfgDataCollection::Get<MedalEtcCfgData>();
  // For a mode without a rule, `rule` is the end of the table and must not be dereferenced. The
  // empty list keeps the loop from running then.
  for (const int area : isPaid ? Kills(status) : std::vector<int>()) {
    count.Add("gold", ((*medals).*(rule->KillGold))(area));
    count.Add("exp", ((*medals).*(rule->KillExp))(area));
  }
  if (status.gameResult == GameResult::Win) {
    if (isPaid) count.AddParam(rule->Win);
    // Drawn for every won duel, whether or not its mode has a rule in the table.
    count.DrawCrystals();
  }
  count.Result.Set("medal", MedalChange(status, count.Player));
}

// ---------------------------------------------------------------- events

/// The part of the parameters' names that tells the mode.
const char* EventName(GameMode mode) {
  switch (mode) {
    case GameMode::REALTIME_ACT_BDB:
      return "BDB";
    case GameMode::REALTIME_ACT_CFB:
      return "CFB";
    case GameMode::REALTIME_ACT_TSC:
      return "TSC";
    case GameMode::REALTIME_ACT_SC:
      return "SC";
    default:
      return "MELEE";
  }
}

void AddEvent(Count& count) {
  const BattleStatus_Online& status = count.Status;
  const std::string event = EventName(status.gameMode);
  // Added before the outcome is looked at, so a defeat or an early end still leaves this share.
  count.AddParam("coef_" + event, status.fightScore);
  if (!GameModeHelper::IsNullCampMode(status.gameMode)) {
    if (status.gameResult != GameResult::Win) return;
    count.AddParam("rwd_" + event);
    return count.DrawCrystals();
  }
  if (!status.legalFinishGame) return;
  const int rank = status.fightRank;
  // Ranks 1 to 4 have their own parameters, later ones share the fifth: in a melee, rank 3 reads
  // "rwd_MELEE_3" and rank 7 reads "rwd_MELEE_5".
  count.AddParam("rwd_" + event + "_" + std::to_string(rank >= 1 && rank <= 4 ? rank : 5));
  if (rank <= 4) count.DrawCrystals();
}

}  // namespace

Dictionary OnlineRewards::Calc(const BattleStatus_Online& status, const RewardedPlayer& player) {
  const GameMode mode = status.gameMode;
  if (mode == GameMode::REALTIME_FREE_FLIGHT) return {};
  Count count{status, player};
  if (GameModeHelper::IsActMode(mode)) {
    // Has to add everything before the sums are cut off at 0: a score worth -30 and a reward of 20
    // end at 0, not at 20.
    AddEvent(count);
    // A melee counts falls against the player, but nobody has to pay for it.
    for (const char* key : {"gold", "exp"}) count.Result.Set(key, std::max(count.Result.GetInt(key), 0));
  } else if (!GameModeHelper::IsPracticeMode(mode)) {
    AddVersus(count);
  }
  const bool isRanked = GameModeHelper::IsNullCampMode(mode);
  // Without camps only the first rank is a victory; every other rank is -1, so there is no draw.
  count.Result.Set("#win", isRanked ? (status.fightRank == 1 ? 1 : -1) : WinNumber(status.gameResult));
  count.Result.Set("#killPlaneCnt", static_cast<int>(Kills(status).size()));
  count.Result.Set("#teammateScore", status.OwnScore());
  count.Result.Set("#opponentScore", status.OpponentScore());
  return count.Result;
}
