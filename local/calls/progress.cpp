#include "activities/data/ExpCfgData.h"
#include "activities/data/GrowUpCfgData.h"
#include "activities/data/LuckyChestCfgData.h"
#include "activities/data/MedalOfHonorCfgData.h"
#include "activities/data/NewbieCarnivalCfgData.h"
#include "config/CfgDataCollection.h"
#include "config/FindRow.h"
#include "config/settings/MiscCfgData.h"
#include "core/time/TimeManager.h"
#include "engine/object/Random.h"
#include "engine/text/Text.h"
#include "local/GameServer.h"
#include "local/Goods.h"
#include "platform/IAPProductCfgData.h"
#include "profiles/ReputationProfile.h"
#include "server/ChestRewardResponseItem.h"
#include "server/RPCCode.h"

/// Changes one part of a key that has several.
template <class F>
static void EditPart(Player& player, const char* key, const char* part, F change) {
  Edit<Dictionary>(player, key, [&](Dictionary& all) {
    Dictionary content = all[part].Entries();
    change(content);
    all.Set(part, content);
  });
}

static int Level(const Player& player) {
  return CfgDataCollection::GetExpCfgData()->GetLevel(player.Keys.GetInt("Exp"));
}

// ---------------------------------------------------------------- what comes with time

static Dictionary UpdateReputation(World& world, Player& player, const List&) {
  const int recovery = CfgDataCollection::GetMiscCfgData()->Get("RecoveryReputationPerTwoHours", 0);
  Edit<Dictionary>(player, "Reputation", [&](Dictionary& record) {
    const int64_t begin = record.GetLong("time");
    const int64_t steps = (world.Now() / 1000 - begin) / ReputationProfile::TwoHours;
    record.Set("value", std::min<int64_t>(record.GetInt("value") + steps * recovery, 100));
    record.Set("time", begin + steps * ReputationProfile::TwoHours);
  });
  return {};
}

static Dictionary WeekRefresh(World& world, Player& player, const List&) {
  Edit<Dictionary>(player, "WeekInfo", [&](Dictionary& week) {
    if (week["day"].Text() == world.Monday()) return;
    week.Set("day", world.Monday());
    week.Set("seed", Random::Range(0, 999));
  });
  return {};
}

/// Missions whose time has come can be won again from their first level on.
static Dictionary ResetNBReward(World& world, Player& player, const List&) {
  Edit<Dictionary>(player, "TaskWarship", [&](Dictionary& missions) {
    Dictionary waiting;
    for (const auto& [mission, time] : missions["resetRwd"].Entries()) {
      if (time.To(0.0) > world.Seconds()) {
        waiting.Set(mission.Text, time);
      } else {
        missions.Set("M" + mission.Text, Dictionary{{"-1", 1}});
      }
    }
    missions.Set("resetRwd", waiting);
  });
  return {};
}

// ---------------------------------------------------------------- rewards for what was reached

static Dictionary ReceiveGrowUpPointReward(World&, Player& player, const List& arguments) {
  const int level = arguments.at(0).To(0);
  const auto point = CfgDataCollection::GetGrowUpCfgData()->GetGrowUpPoint(level);
  if (!point || Level(player) < level) throw Refusal{RPCCode::ArgumentDismatchCode};
  Edit<List>(player, "GrowUp", [&](List& received) {
    if (std::ranges::count(received, std::to_string(level), &Value::Text)) throw Refusal{RPCCode::AlreadyProcessed};
    received.push_back(level);
  });
  GiveRewards(player, point->reward);
  return {};
}

static Dictionary FreezeMedalOfHonor(World&, Player& player, const List&) {
  EditPart(player, "OAProfile", "MoH", [&](Dictionary& event) {
    if (event.GetInt("med", -1) < 0) event.Set("med", player.Keys.GetInt("VSPoint"));
  });
  return {};
}
static Dictionary ReceiveMedalOfHonorReward(World&, Player& player, const List& arguments) {
  const auto task = CfgDataCollection::GetMedalOfHonorCfgData()->GetTaskDetail(arguments.at(0).To(0));
  if (!task) throw Refusal{RPCCode::ArgumentDismatchCode};
  EditPart(player, "OAProfile", "MoH", [&](Dictionary& event) {
    Dictionary amounts = event["amt"].Entries();
    const int final = event.GetInt("med", -1), medal = final < 0 ? player.Keys.GetInt("VSPoint") : final;
    const std::string key = std::to_string(task->id);
    if (amounts.GetInt(key, medal) < task->targetAmount) throw Refusal{RPCCode::AlreadyProcessed};
    amounts.Set(key, -1);
    event.Set("amt", amounts);
  });
  GiveRewards(player, task->reward);
  return {};
}

/// The diamonds of the last season wait in a key of their own.
template <const char* Key>
static Dictionary ReceiveSeasonReward(World&, Player& player, const List&) {
  const int diamonds = player.Keys.GetInt(Key);
  if (diamonds <= 0) throw Refusal{RPCCode::AlreadyProcessed};
  Give(player, "diamond", diamonds);
  player.Keys.Set(Key, 0);
  return {};
}
static constexpr char kSeasonReward[] = "SeasonReward", kTeamSeasonReward[] = "TeamSeasonReward";

/// The monthly card, once a day.
static Dictionary ReceiveMonthlyReward(World& world, Player& player, const List&) {
  const auto card =
      CfgDataCollection::GetIAPProductCfgData()->Take<IAP::IAPProduct_MonthlyCard>(IAP::IAPType::MonthlyCard, 0);
  EditPart(player, "IAPRecord", "Monthly", [&](Dictionary& record) {
    const double now = world.Seconds(), zone = player.Keys.GetDouble("Zone");
    const bool isOver = !card || record.GetDouble("et") <= now;
    if (isOver || Tarn::TimeManager::IsSameDay(record.GetDouble("t") + zone, now + zone)) {
      throw Refusal{RPCCode::AlreadyProcessed};
    }
    record.Set("t", now);
  });
  Give(player, "diamond", card->dayVal);
  return {};
}

// ---------------------------------------------------------------- the first days

/// What the client sees by itself, as long as the event lasts.
static int CountNow(const Player& player, int targetType) {
  if (targetType == 52) return Level(player);
  if (targetType == 102) return player.Keys.GetInt("VSPoint");
  return Json::Parse(player.Keys["GameEtc"].Text()).Entries().GetInt("TotleFlyTime");
}
static bool IsCountedByClient(int targetType) { return targetType == 52 || targetType == 102 || targetType == 262; }
static std::string AmountKey(const NewbieTaskMajorInfo& kind) {
  return std::to_string(kind.targetType * 1000 + std::max(kind.targetExtra, 0));
}

static Dictionary FreezeNewbieRecord(World&, Player& player, const List&) {
  Edit<Dictionary>(player, "NewbieRecord", [&](Dictionary& record) {
    if (record.GetInt("frozen") > 0) return;
    record.Set("frozen", 1);
    Dictionary amounts = record["cache"].Entries();
    for (const auto& task : CfgDataCollection::GetNewbieCarnivalCfgData()->GetNewbieTaskList(1)) {
      const auto kind = CfgDataCollection::GetNewbieCarnivalCfgData()->GetNewbieTaskMajorInfo(task->combineId / 1000);
      if (IsCountedByClient(kind->targetType)) amounts.Set(AmountKey(*kind), CountNow(player, kind->targetType));
    }
    record.Set("cache", amounts);
  });
  return {};
}

static void Receive(Dictionary& record, const char* list, int id) {
  Dictionary received = record[list].Entries();
  if (received.GetInt(std::to_string(id)) > 0) throw Refusal{RPCCode::AlreadyProcessed};
  received.Set(std::to_string(id), 1);
  record.Set(list, received);
}

static Dictionary ReceiveNewbieTaskReward(World&, Player& player, const List& arguments) {
  const auto& table = CfgDataCollection::GetNewbieCarnivalCfgData();
  const auto task = table->GetNewbieTaskItem(arguments.at(0).To(0));
  if (!task) throw Refusal{RPCCode::ArgumentDismatchCode};
  const auto kind = table->GetNewbieTaskMajorInfo(task->combineId / 1000);
  Edit<Dictionary>(player, "NewbieRecord", [&](Dictionary& record) {
    const bool isCounted = record.GetInt("frozen") > 0 || !IsCountedByClient(kind->targetType);
    const int amount =
        isCounted ? record["cache"].Entries().GetInt(AmountKey(*kind)) : CountNow(player, kind->targetType);
    if (amount < task->targetAmount) throw Refusal{RPCCode::ArgumentDismatchCode};
    Receive(record, "rcv", task->combineId);
  });
  GiveRewards(player, task->reward);
  return {};
}
static Dictionary ReceiveNewbieSumTaskReward(World&, Player& player, const List& arguments) {
  const auto box = FindRow(CfgDataCollection::GetNewbieCarnivalCfgData()->GetNewbieSumList(),
                           &NewbieSumRwdTaskCfgDetail::id, arguments.at(0).To(0));
  if (!box) throw Refusal{RPCCode::ArgumentDismatchCode};
  Edit<Dictionary>(player, "NewbieRecord", [&](Dictionary& record) {
    if (static_cast<int>(record["rcv"].Size()) < box->targetAmount) throw Refusal{RPCCode::ArgumentDismatchCode};
    Receive(record, "rcvSum", box->id);
  });
  GiveRewards(player, box->reward + ":" + std::to_string(box->rewardnum));
  return {};
}

// ---------------------------------------------------------------- lucky chests

/// One of all that the chest can give, each as likely as the other.
static Dictionary Draw(Player& player, int chestId) {
  const auto& chests = CfgDataCollection::GetLuckyChestCfgData();
  auto pool = chests->GetAllRewardOtherList(chestId);
  for (const int plane : chests->GetAllRewardPlaneList(chestId)) pool.push_back("FJ_" + std::to_string(plane) + ":1");
  if (pool.empty()) throw Refusal{RPCCode::ArgumentDismatchCode};
  const std::string& drawn = pool[Random::Range(0, static_cast<int>(pool.size()))];

  const auto reward = ChestRewardResponseItem::Parse(drawn).at(0);
  Dictionary line{{"resId", reward.resId}, {"amt", reward.amount}};
  const auto planeId = ChestRewardResponseItem::PlaneOf(reward.resId);
  const auto planes = Json::Parse(player.Keys["OwnerPlanes"].Text());
  if (planeId && std::ranges::count(planes.Items(), std::to_string(*planeId), &Value::Text)) {
    line.Set("ext", 1);
    line.Set("msg", kForOwnedPlane);
  }
  GiveRewards(player, drawn);
  return line;
}

static Dictionary PurchaseLuckyChest(World& world, Player& player, const List& arguments) {
  const int id = arguments.at(0).To(0);
  const auto chest = CfgDataCollection::GetLuckyChestCfgData()->GetCfgItem(id);
  if (!chest) throw Refusal{RPCCode::ArgumentDismatchCode};
  EditPart(player, "LuckyChest", std::to_string(id).c_str(), [&](Dictionary& record) {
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
  for (int draw = 0; draw < std::max(chest->rewardNum, 1); draw++) rewards.push_back(Draw(player, id));
  return {{"#luckyChestRwd", rewards}};
}

static const Calls calls{
    {"UpdateReputation", UpdateReputation},
    {"WeekRefresh", WeekRefresh},
    {"ResetNBReward", ResetNBReward},
    {"ReceiveGrowUpPointReward", ReceiveGrowUpPointReward},
    {"FreezeMedalOfHonor", FreezeMedalOfHonor},
    {"ReceiveMedalOfHonorReward", ReceiveMedalOfHonorReward},
    {"ReceivePlayerSeasonReward", ReceiveSeasonReward<kSeasonReward>},
    {"ReceiveTeamSeasonReward", ReceiveSeasonReward<kTeamSeasonReward>},
    {"ReceiveMonthlyReward", ReceiveMonthlyReward},
    {"FreezeNewbieRecord", FreezeNewbieRecord},
    {"ReceiveNewbieTaskReward", ReceiveNewbieTaskReward},
    {"ReceiveNewbieSumTaskReward", ReceiveNewbieSumTaskReward},
    {"PurchaseLuckyChest", PurchaseLuckyChest},
};
