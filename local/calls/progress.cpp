#include "config/CfgDataCollection.h"
#include "config/economy/ExpCfgData.h"
#include "config/economy/LuckyChestCfgData.h"
#include "config/planes/PlaneEtcInfoCfgData.h"
#include "config/tasks/GrowUpCfgData.h"
#include "engine/object/Random.h"
#include "engine/text/Text.h"
#include "local/Deeds.h"
#include "local/GameServer.h"
#include "local/Goods.h"
#include "local/Periods.h"
#include "platform/IAPProductCfgData.h"
#include "server/calls/ChestRewardResponseItem.h"
#include "server/calls/RPCCode.h"

// ---------------------------------------------------------------- what comes with time

/// Nothing to do: what is due comes with each call, see `Renew`.
static Dictionary TellWhatIsDue(World&, Player&, const List&) { return {}; }

static Dictionary ResetNBReward(World& world, Player& player, const List&) {
  RenewMissions(world, player);
  return {};
}

// ---------------------------------------------------------------- rewards for what was reached

static Dictionary ReceiveGrowUpPointReward(World&, Player& player, const List& arguments) {
  const int level = arguments.at(0).To(0);
  const auto point = CfgDataCollection::Get<GrowUpCfgData>()->GetGrowUpPoint(level);
  if (!point || LevelOf(player) < level) throw Refusal{RPCCode::ArgumentDismatchCode};
  Edit<List>(player, "GrowUp", [&](List& received) {
    if (std::ranges::count(received, std::to_string(level), &Value::Text)) throw Refusal{RPCCode::AlreadyProcessed};
    received.push_back(level);
  });
  GiveRewards(player, point->reward);
  return {};
}

/// The monthly card, once a day.
static Dictionary ReceiveMonthlyReward(World& world, Player& player, const List&) {
  const auto card =
      CfgDataCollection::Get<IAPProductCfgData>()->Take<IAP::IAPProduct_MonthlyCard>(IAP::IAPType::MonthlyCard, 0);
  EditPart(player, "IAPRecord", "Monthly", [&](Dictionary& record) {
    const double now = world.Seconds();
    const bool isOver = !card || record.GetDouble("et") <= now;
    if (isOver || ClockOf(world, player).IsToday(record.GetDouble("t"))) {
      throw Refusal{RPCCode::AlreadyProcessed};
    }
    record.Set("t", now);
  });
  Give(player, "diamond", card->dayVal);
  return {};
}

// ---------------------------------------------------------------- lucky chests

using Chances = std::vector<LuckyChestChance>;

static std::string Draw(const Chances& chances) {
  int sum = 0;
  for (const auto& chance : chances) sum += chance.Weight;
  if (sum < 1) throw Refusal{RPCCode::ArgumentDismatchCode};
  int left = Random::Range(0, sum);
  return std::ranges::find_if(chances, [&](const auto& chance) { return (left -= chance.Weight) < 0; })->Reward;
}

/// What a chest of this id gives. Ten draws from the better kinds have at least one plane of class A, or S.
static std::vector<std::string> DrawAll(int chestId) {
  const auto& chances = CfgDataCollection::Get<LuckyChestCfgData>()->GetChances(chestId);
  const bool isTen = chestId % 2 == 0;
  std::vector<std::string> drawn;
  for (int i = 0; i < (isTen ? 10 : 1); i++) drawn.push_back(Draw(chances));

  const auto least = chestId > 4 ? PlaneCategory::S : PlaneCategory::A;
  const auto isPromised = [&](const std::string& reward) {
    const auto plane = ChestRewardResponseItem::PlaneOf(reward.substr(0, reward.find(':')));
    return plane && CfgDataCollection::Get<PlaneEtcInfoCfgData>()->GetPlaneCategory(*plane) >= least;
  };
  if (isTen && chestId > 2 && std::ranges::none_of(drawn, isPromised)) {
    Chances promised;
    std::ranges::copy_if(chances, std::back_inserter(promised), isPromised, &LuckyChestChance::Reward);
    drawn.back() = Draw(promised);
  }
  return drawn;
}

/// Gives what was drawn, and tells the client what it was.
static Dictionary GiveDrawn(Player& player, const std::string& drawn) {
  const auto reward = ChestRewardResponseItem::Parse(drawn).at(0);
  Dictionary line{{"resId", reward.resId}, {"amt", reward.amount}};
  const auto planeId = ChestRewardResponseItem::PlaneOf(reward.resId);
  if (planeId && OwnsPlane(player, *planeId)) {
    line.Set("ext", 1);
    line.Set("msg", ForOwned(reward.resId));
  }
  GiveRewards(player, drawn);
  return line;
}

static Dictionary PurchaseLuckyChest(World& world, Player& player, const List& arguments) {
  const int id = arguments.at(0).To(0);
  const auto chest = CfgDataCollection::Get<LuckyChestCfgData>()->GetCfgItem(id);
  if (!chest) throw Refusal{RPCCode::ArgumentDismatchCode};
  EditPart(player, "LuckyChest", std::to_string(id), [&](Dictionary& record) {
    const bool hasFree = chest->resetInterval >= 0;
    const bool isFree = hasFree && world.Seconds() - record.GetDouble("tm") >= chest->resetInterval;
    const int before = isFree ? 0 : record.GetInt("cnt");
    if (!isFree) {
      const bool isSecond = hasFree && before == 1;
      Pay(player, ResCost(chest->priceType, isSecond ? chest->priceValueSec : chest->priceValue));
    }
    if (isFree || !hasFree) record.Set("tm", world.Seconds());
    record.Set("cnt", before + 1);
    record.Set("tCnt", record.GetInt("tCnt") + 1);
  });
  List rewards;
  for (const std::string& drawn : DrawAll(id)) rewards.push_back(GiveDrawn(player, drawn));
  if (chest->rewardNum > 0) Give(player, "coinL", chest->rewardNum);
  CountDeed(player, DeedType::DrawChest, 0, static_cast<double>(rewards.size()));
  return {{"#luckyChestRwd", rewards}};
}

static const Calls progressCalls{
    {"UpdateReputation", TellWhatIsDue},
    {"WeekRefresh", TellWhatIsDue},
    {"ResetNBReward", ResetNBReward},
    {"ReceiveGrowUpPointReward", ReceiveGrowUpPointReward},
    {"ReceiveMonthlyReward", ReceiveMonthlyReward},
    {"PurchaseLuckyChest", PurchaseLuckyChest},
};
