#include "config/CfgDataCollection.h"
#include "config/FindRow.h"
#include "config/events/MedalOfHonorCfgData.h"
#include "config/events/NewbieCarnivalCfgData.h"
#include "config/events/NewcomerCfgData.h"
#include "local/GameServer.h"
#include "local/Periods.h"
#include "server/calls/RPCCode.h"
#include "server/player/ProfileUtils.h"

// ---------------------------------------------------------------- medals

static Dictionary FreezeMedalOfHonor(World&, Player& player, const List&) {
  EditPart(player, "OAProfile", "MoH", [&](Dictionary& event) {
    if (event.GetInt("med", -1) < 0) event.Set("med", player.Keys.GetInt("VSPoint"));
  });
  return {};
}
static Dictionary ReceiveMedalOfHonorReward(World&, Player& player, const List& arguments) {
  const auto task = CfgDataCollection::Get<MedalOfHonorCfgData>()->GetTaskDetail(arguments.at(0).To(0));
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

/// The diamonds that the last season was worth wait in a key of their own.
static Dictionary ReceiveSeasonReward(Player& player, const char* key) {
  const int diamonds = player.Keys.GetInt(key);
  if (diamonds <= 0) throw Refusal{RPCCode::AlreadyProcessed};
  Give(player, "diamond", diamonds);
  player.Keys.Set(key, 0);
  return {};
}

// ---------------------------------------------------------------- the first days

/// What the client counts by itself as long as the event lasts; none for all other tasks.
static std::optional<int> CountNow(const Player& player, int targetType) {
  switch (targetType) {
    case NewbieTaskMajorInfo::PlayerLevel:
      return LevelOf(player);
    case NewbieTaskMajorInfo::MedalPoints:
      return player.Keys.GetInt("VSPoint");
    case NewbieTaskMajorInfo::FlightSeconds:
      return Read(player, "GameEtc").Entries().GetInt("TotleFlyTime");
  }
  return {};
}
static std::string AmountKey(const NewbieTaskMajorInfo& kind) {
  return std::to_string(kind.targetType * 1000 + std::max(kind.targetExtra, 0));
}

static Dictionary FreezeNewbieRecord(World&, Player& player, const List&) {
  Edit<Dictionary>(player, "NewbieRecord", [&](Dictionary& record) {
    if (record.GetInt("frozen") > 0) return;
    record.Set("frozen", 1);
    Dictionary amounts = record["cache"].Entries();
    for (const auto& task : CfgDataCollection::Get<NewbieCarnivalCfgData>()->GetNewbieTaskList(1)) {
      const auto kind = CfgDataCollection::Get<NewbieCarnivalCfgData>()->GetNewbieTaskMajorInfo(task->combineId / 1000);
      if (const auto count = CountNow(player, kind->targetType)) amounts.Set(AmountKey(*kind), *count);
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

static Dictionary ReceiveNewbieTaskReward(World& world, Player& player, const List& arguments) {
  const auto& table = CfgDataCollection::Get<NewbieCarnivalCfgData>();
  const auto task = table->GetNewbieTaskItem(arguments.at(0).To(0));
  if (!task) throw Refusal{RPCCode::ArgumentDismatchCode};
  const auto kind = table->GetNewbieTaskMajorInfo(task->combineId / 1000);
  Edit<Dictionary>(player, "NewbieRecord", [&](Dictionary& record) {
    const auto now = record.GetInt("frozen") > 0 ? std::nullopt : CountNow(player, kind->targetType);
    const int amount = now.value_or(record["cache"].Entries().GetInt(AmountKey(*kind)));
    const auto clock = ClockOf(world, player);
    const int today = clock.DayOf(clock.Now) - clock.DayOf(record.GetDouble("reg")) + 1;
    if (amount < task->targetAmount || today < task->combineId % 1000) throw Refusal{RPCCode::ArgumentDismatchCode};
    Receive(record, "rcv", task->combineId);
  });
  GiveRewards(player, task->reward);
  return {};
}
static Dictionary ReceiveNewbieSumTaskReward(World&, Player& player, const List& arguments) {
  const auto box = FindRow(CfgDataCollection::Get<NewbieCarnivalCfgData>()->GetNewbieSumList(),
                           &NewbieSumRwdTaskCfgDetail::id, arguments.at(0).To(0));
  if (!box) throw Refusal{RPCCode::ArgumentDismatchCode};
  Edit<Dictionary>(player, "NewbieRecord", [&](Dictionary& record) {
    if (static_cast<int>(record["rcv"].Size()) < box->targetAmount) throw Refusal{RPCCode::ArgumentDismatchCode};
    Receive(record, "rcvSum", box->id);
  });
  GiveRewards(player, box->reward + ":" + std::to_string(box->rewardnum));
  return {};
}

// ---------------------------------------------------------------- team carnival and fund

static Dictionary ReceiveTeamCarnivalReward(World& world, Player& player, const List& arguments) {
  const auto task = CfgDataCollection::Get<TeamCarnivalCfgData>()->GetTaskDetail(arguments.at(0).To(0));
  if (!task) throw Refusal{RPCCode::ArgumentDismatchCode};
  EditPart(player, "OAProfile", "TeCa", [&](Dictionary& event) {
    Dictionary amounts = event["amt"].Entries();
    const std::string id = std::to_string(task->id);
    const bool isOver = IsFirstDaysOver(world, player, event, CfgDataCollection::Get<TeamCarnivalCfgData>()->Duration);
    const bool counts = isOver || ClockOf(world, player).IsToday(event.GetDouble("tm"));
    if (!counts || amounts.GetInt(id) < task->targetAmount) throw Refusal{RPCCode::AlreadyProcessed};
    amounts.Set(id, -1);
    event.Set("amt", amounts);
  });
  GiveRewards(player, task->reward);
  return {};
}

static Dictionary FreezeFundRecord(World&, Player& player, const List&) {
  EditPart(player, "OAProfile", "GrowFund", [&](Dictionary& fund) {
    if (fund.GetInt("lev", -1) < 0) fund.Set("lev", LevelOf(player));
  });
  return {};
}
static Dictionary ReceiveGrowFundRwd(World&, Player& player, const List& arguments) {
  const auto& table = CfgDataCollection::Get<GrowFundCfgData>();
  const int index = arguments.at(0).To(-1);
  const auto task = table->GetTask(index);
  if (!task) throw Refusal{RPCCode::ArgumentDismatchCode};
  EditPart(player, "OAProfile", "GrowFund", [&](Dictionary& fund) {
    const int received = fund.GetInt("rcv"), bit = 1 << index, final = fund.GetInt("lev", -1);
    const auto level = static_cast<float>(final < 0 ? LevelOf(player) : final);
    const bool hasPaid = fund.GetFloat("CNY") >= table->GetTargetAmount(CurrencySymbol::CNY) ||
                         fund.GetFloat("USD") >= table->GetTargetAmount(CurrencySymbol::USD);
    if (!hasPaid || level < task->targetAmount || received & bit) throw Refusal{RPCCode::AlreadyProcessed};
    fund.Set("rcv", received | bit);
  });
  GiveRewards(player, task->reward);
  return {};
}

static const Calls activitiesCalls{
    {"FreezeMedalOfHonor", FreezeMedalOfHonor},
    {"ReceiveMedalOfHonorReward", ReceiveMedalOfHonorReward},
    {"ReceivePlayerSeasonReward",
     [](World&, Player& player, const List&) { return ReceiveSeasonReward(player, "SeasonReward"); }},
    {"ReceiveTeamSeasonReward",
     [](World&, Player& player, const List&) { return ReceiveSeasonReward(player, "TeamSeasonReward"); }},
    {"ReceiveTeamCarnivalReward", ReceiveTeamCarnivalReward},
    {"FreezeFundRecord", FreezeFundRecord},
    {"ReceiveGrowFundRwd", ReceiveGrowFundRwd},
    {"FreezeNewbieRecord", FreezeNewbieRecord},
    {"ReceiveNewbieTaskReward", ReceiveNewbieTaskReward},
    {"ReceiveNewbieSumTaskReward", ReceiveNewbieSumTaskReward},
};
