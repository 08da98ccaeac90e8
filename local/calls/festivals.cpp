#include "config/CfgDataCollection.h"
#include "config/events/BulletinCfgData.h"
#include "config/events/DailyPeriodRwdCfgData.h"
#include "config/events/FestivalCfgData.h"
#include "config/events/OARewardTaskCfgData.h"
#include "config/settings/MiscCfgData.h"
#include "local/Deeds.h"
#include "local/GameServer.h"
#include "local/Periods.h"
#include "server/calls/RPCCode.h"

// What festivals give, and the small gifts of every day.

using Config = CfgDataCollection;

/// The present period of an activity. Refuses a call that names another one.
template <class Table>
static auto PeriodNow(const World& world, const Player& player, const Table& table, const Value& id) {
  const auto period = table.GetActivePeriod(ClockOf(world, player).Local());
  if (!period || period->id != id.To(0)) throw Refusal{RPCCode::ArgumentDismatchCode};
  return period;
}

// ---------------------------------------------------------------- tasks

/// A task for real money can be done in either currency: the player has one of them.
static bool IsDone(const OARewardTaskCfgItem& task, const Dictionary& amounts) {
  if (task.targetType != "CASH") return amounts.GetFloat(task.targetType) >= task.targetAmount;
  return amounts.GetFloat("CNY") >= task.targetAmount_CNY || amounts.GetFloat("USD") >= task.targetAmount_USD;
}

/// Arguments are the period and the place of the task.
template <size_t Activity>
static Dictionary ReceiveTask(World& world, Player& player, const List& arguments) {
  const TaskActivity& activity = TaskActivities()[Activity];
  const auto period = PeriodNow(world, player, activity.Periods(), arguments.at(0));
  const int index = arguments.at(1).To(-1);
  if (index < 0 || index >= std::ssize(period->taskList)) throw Refusal{RPCCode::ArgumentDismatchCode};
  const auto& task = period->taskList[index];
  EditActivity(world, player, activity.Key, period->id, activity.IsDaily, [&](Dictionary& record) {
    const int received = record.GetInt("rcv"), bit = 1 << index % 32;
    CheckDue(IsDone(*task, record["amt"].Entries()) && !(received & bit));
    record.Set("rcv", received | bit);
  });
  GiveRewards(player, task->reward);
  return {};
}

// ---------------------------------------------------------------- shares

/// The first time is worth some diamonds.
static Dictionary SharePlane(World& world, Player& player, const List&) {
  Edit<Dictionary>(player, "GameEtc", [&](Dictionary& counts) {
    if (counts.GetInt("SharedPlane") == 1) return;
    counts.Set("SharedPlane", 1);
    Give(player, "diamond", Config::Get<MiscCfgData>()->Get("FirstShareRewardCount", 20));
  });
  const auto count = [&](const char* activity, int period) {
    EditPart(player, "OAProfile", activity, [&](Dictionary& record) {
      const bool isNew = record.GetInt("id") != period || !ClockOf(world, player).IsToday(record.GetDouble("tm"));
      record = {{"id", period},
                {"tm", record.GetDouble("tm")},
                {"rcv", isNew ? 0 : record.GetInt("rcv")},
                {"amt", isNew ? 1 : record.GetInt("amt") + 1},
                {"tc", record.GetInt("tc") + 1}};
      MarkToday(ClockOf(world, player), record);
    });
  };
  count("DailyShare", 0);
  const auto festival = Config::Get<FestivalShareCfgData>()->GetActivePeriod(ClockOf(world, player).Local());
  if (festival) count("FestivalShare", festival->id);
  CountDeed(player, DeedType::Share);
  return {};
}

static void ReceiveShare(World& world, Player& player, const char* activity, int period, int target) {
  EditPart(player, "OAProfile", activity, [&](Dictionary& record) {
    CheckDue(record.GetInt("id") == period && ClockOf(world, player).IsToday(record.GetDouble("tm")) &&
             record.GetInt("amt") >= target && record.GetInt("rcv") == 0);
    record.Set("rcv", 1);
  });
}
static Dictionary ReceiveDailyShareRwd(World& world, Player& player, const List&) {
  ReceiveShare(world, player, "DailyShare", 0, 1);
  GiveRewards(player, "gold:100,powerFragment:2");
  return {};
}
static Dictionary ReceiveFestivalShareRwd(World& world, Player& player, const List&) {
  const auto festival = Config::Get<FestivalShareCfgData>()->GetActivePeriod(ClockOf(world, player).Local());
  CheckDue(bool(festival));
  ReceiveShare(world, player, "FestivalShare", festival->id, festival->targetCount);
  GiveRewards(player, festival->reward);
  return {};
}

// ---------------------------------------------------------------- days and hours

static Dictionary ReceiveDailyPeriodRwd(World& world, Player& player, const List& arguments) {
  const auto period = Config::Get<DailyPeriodRwdCfgData>()->GetPeriod(arguments.at(0).To(-1));
  if (!period) throw Refusal{RPCCode::ArgumentDismatchCode};
  const double seconds = period->SecondsSinceStart(ClockOf(world, player).Local());
  CheckDue(seconds >= 0 && seconds <= period->sustain);
  EditActivity(world, player, "DailyPeriod", 0, true, [&](Dictionary& record) {
    const int received = record.GetInt("rcv"), bit = 1 << period->id % 32;
    CheckDue(!(received & bit));
    record.Set("rcv", received | bit);
  });
  GiveRewards(player, period->reward);
  return {};
}

static Dictionary ReceiveFestivalLoginRwd(World& world, Player& player, const List& arguments) {
  const auto festival = PeriodNow(world, player, *Config::Get<FestivalLoginRwdCfgData>(), arguments.at(0));
  const int day = arguments.at(1).To(0);
  EditActivity(world, player, "FestivalLogin", festival->id, false, [&](Dictionary& record) {
    CheckDue(day == record.GetInt("day") + 1 && day <= std::ssize(festival->rewardList) &&
             !ClockOf(world, player).IsToday(record.GetDouble("tm")));
    record.Set("day", day);
  });
  GiveRewards(player, festival->rewardList[day - 1]);
  return {};
}

// ---------------------------------------------------------------- vouchers and notices

static Dictionary FestivalExchange(World& world, Player& player, const List& arguments) {
  const auto festival = PeriodNow(world, player, *Config::Get<FestivalExchangeCfgData>(), arguments.at(0));
  const auto voucher = festival->GetFestivalExchangeVoucher(arguments.at(1).To(-1));
  if (!voucher) throw Refusal{RPCCode::ArgumentDismatchCode};
  const auto isOwned = [&](const ActivityRes& gift) { return Owns(player, gift.ID); };
  if (std::ranges::any_of(voucher->toRes, isOwned)) throw Refusal{RPCCode::AlreadyProcessed};
  EditActivity(world, player, "FesExc", festival->id, false, [&](Dictionary& record) {
    Dictionary times = record["et"].Entries();
    const std::string id = std::to_string(voucher->voucherId);
    CheckDue(times.GetInt(id) < voucher->maxExchangeTimes);
    times.Set(id, times.GetInt(id) + 1);
    record.Set("et", times);
  });
  for (const ActivityRes& price : voucher->fromRes) Give(player, price.ID, -price.Amount);
  for (const ActivityRes& gift : voucher->toRes) GiveRewards(player, gift.ToString());
  return {};
}

static Dictionary CheckBulletin(World& world, Player& player, const List& arguments) {
  const int id = arguments.at(0).To(0);
  const auto notices = Config::Get<BulletinCfgData>()->GetAllActiveBulletin(ClockOf(world, player).Local());
  const auto notice = std::ranges::find(notices, id, [](const auto& notice) { return notice->id; });
  if (notice == notices.end()) throw Refusal{RPCCode::ArgumentDismatchCode};
  Edit<Dictionary>(player, "OAProfile", [&](Dictionary& all) {
    List read = all["Bulletin"].Items();
    CheckDue(!std::ranges::count(read, id, [](const Value& notice) { return notice.To(0); }));
    read.push_back(id);
    all.Set("Bulletin", read);
  });
  GiveRewards(player, (*notice)->reward);
  return {};
}

static const Calls festivalsCalls{
    {"SharePlane", SharePlane},
    {"ReceiveDailyShareRwd", ReceiveDailyShareRwd},
    {"ReceiveFestivalShareRwd", ReceiveFestivalShareRwd},
    {"ReceiveDailyPeriodRwd", ReceiveDailyPeriodRwd},
    {"ReceiveFestivalLoginRwd", ReceiveFestivalLoginRwd},
    {"FestivalExchange", FestivalExchange},
    {"CheckBulletin", CheckBulletin},
};

template <size_t... Activities>
static Calls TaskCalls(std::index_sequence<Activities...>) {
  return {{TaskActivities()[Activities].ReceiveCall, ReceiveTask<Activities>}...};
}
static const Calls taskCalls = TaskCalls(std::make_index_sequence<decltype(TaskActivities())::extent>());
