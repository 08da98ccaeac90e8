#include "local/Deeds.h"

#include "config/CfgDataCollection.h"
#include "config/events/GoldenHelmetCfgData.h"
#include "config/events/MedalOfHonorCfgData.h"
#include "config/events/NewbieCarnivalCfgData.h"
#include "config/events/NewcomerCfgData.h"
#include "config/events/OARewardTaskCfgData.h"
#include "config/modes/GameMode.h"
#include "config/modes/GameModeHelper.h"
#include "config/tasks/AchievementCfgData.h"
#include "local/Goods.h"
#include "local/Periods.h"

using Config = CfgDataCollection;

// ---------------------------------------------------------------- what is done

void CountDeed(Player& player, DeedType type, int qualifier, double amount) {
  player.Deeds.push_back({static_cast<int>(type), {qualifier}, amount});
}

static std::optional<BattleKind> BattleKindOf(GameMode mode) {
  if (GameModeHelper::IsPVPMode(mode)) return BattleKind::Ranked;
  if (GameModeHelper::IsActMode(mode)) return BattleKind::Activity;
  if (GameModeHelper::IsFreeMode(mode)) return {};
  return BattleKind::Solo;
}

void CountBattle(Player& player, const FoughtBattle& battle) {
  constexpr int kShortest = 30;  // seconds: giving up at once is no battle
  const auto kind = BattleKindOf(battle.Mode);
  if (!kind) return;  // practice
  std::vector<int> qualifiers{ModeQualifier(battle.Mode), static_cast<int>(*kind)};
  if (battle.WithTeam) qualifiers.push_back(static_cast<int>(BattleKind::Team));
  const auto count = [&](DeedType type, int amount) {
    if (amount > 0) player.Deeds.push_back({static_cast<int>(type), qualifiers, static_cast<double>(amount)});
  };
  count(DeedType::FinishBattle, battle.Won || battle.Seconds >= kShortest ? 1 : 0);
  count(DeedType::WinBattle, battle.Won ? 1 : 0);
  count(DeedType::Kill, battle.Kills);
  count(DeedType::CriticalHit, battle.CriticalHits);
  count(DeedType::FlightSeconds, battle.Seconds);
  count(*kind == BattleKind::Ranked     ? DeedType::RankedSeconds
        : *kind == BattleKind::Activity ? DeedType::ActivitySeconds
                                        : DeedType::SoloSeconds,
        battle.Seconds);
  if (battle.WithTeam) count(DeedType::TeamSeconds, battle.Seconds);
}

// ---------------------------------------------------------------- what deeds count for

static bool IsStretch(DeedType type) {
  using enum DeedType;
  return (type >= HighStretch && type <= SlowStretch) || (type >= LowFastStretch && type <= HighSlowStretch);
}

/// A task's progress after these deeds.
static double Progress(const std::vector<Deed>& deeds, int type, int extra, double present) {
  const bool isAny = extra < 1 || (type == static_cast<int>(DeedType::FlightSeconds) && extra == kFlightInHours);
  for (const Deed& deed : deeds) {
    if (deed.Type != type || !(isAny || std::ranges::count(deed.Qualifiers, extra))) continue;
    present = IsStretch(static_cast<DeedType>(type)) ? std::max(present, deed.Amount) : present + deed.Amount;
  }
  return present;
}

static void CountForDay(Player& player, const std::vector<Deed>& deeds) {
  EditPart(player, "DailyTask", "slots", [&](Dictionary& slots) {
    for (const auto& [slot, value] : Dictionary(slots)) {
      Dictionary task = value.Entries();
      task.Set("cur", std::lround(Progress(deeds, task.GetInt("tt"), task.GetInt("te"), task.GetInt("cur"))));
      slots.Set(slot, task);
    }
  });
}

/// Tasks count from the beginning of their week until their score is taken.
static void CountForSeason(const World& world, Player& player, const std::vector<Deed>& deeds) {
  const auto& table = Config::Get<GoldenHelmetCfgData>();
  const auto season = table->GetSeasonAtGivenTime(world.Seconds());
  if (!season) return;
  EditPart(player, "GoldenHelmet", "task", [&](Dictionary& progress) {
    for (int week = table->GetWeekIdxAtGivenTime(world.Seconds()); week > 0; week--) {
      for (const auto& task : table->GetTaskListWithWeekIdx(week)) {
        const std::string id = std::to_string(task->id);
        const int present = progress.GetInt(id);
        if (present < 0) continue;
        const auto now = std::lround(Progress(deeds, task->targetType, task->targetExtra, present));
        if (now != present) progress.Set(id, now);
      }
    }
  });
}

/// Counts everything, since the first days' tasks change from day to day.
static void CountForNewcomer(const World& world, Player& player, const std::vector<Deed>& deeds) {
  Edit<Dictionary>(player, "NewbieRecord", [&](Dictionary& record) {
    const float duration = Config::Get<NewbieCarnivalCfgData>()->Duration;
    if (record.GetInt("frozen") > 0 || IsFirstDaysOver(world, player, record, duration)) return;
    Dictionary amounts = record["cache"].Entries();
    for (const Deed& deed : deeds) {
      std::vector<int> extras = deed.Qualifiers;
      std::erase(extras, 0);
      extras.push_back(0);
      for (const int extra : extras) {
        const std::string key = std::to_string(deed.Type * 1000 + extra);
        amounts.Set(key, std::lround(Progress({deed}, deed.Type, extra, amounts.GetInt(key))));
      }
    }
    record.Set("cache", amounts);
  });
}

// ---------------------------------------------------------------- tasks of festivals

constexpr int Of(auto qualifier) { return static_cast<int>(qualifier); }
static constexpr DeedCode kCodes[] = {
    {"C", DeedType::FinishBattle},
    {"W", DeedType::WinBattle},
    {"K", DeedType::Kill},
    {"VC", DeedType::FinishBattle, Of(BattleKind::Ranked)},
    {"VW", DeedType::WinBattle, Of(BattleKind::Ranked)},
    {"VK", DeedType::Kill, Of(BattleKind::Ranked)},
    {"AC", DeedType::FinishBattle, Of(BattleKind::Activity)},
    {"AW", DeedType::WinBattle, Of(BattleKind::Activity)},
    {"AK", DeedType::Kill, Of(BattleKind::Activity)},
    {"TC", DeedType::FinishBattle, Of(BattleKind::Team)},
    {"TW", DeedType::WinBattle, Of(BattleKind::Team)},
    {"TK", DeedType::Kill, Of(BattleKind::Team)},
    {"MD", DeedType::Medals},
    {"CNY", DeedType::Recharge, Of(Currency::CNY)},
    {"USD", DeedType::Recharge, Of(Currency::USD)},
    {"CJB", DeedType::Spend, Of(CostType::gold)},
    {"CZS", DeedType::Spend, Of(CostType::diamond)},
    {"CPS", DeedType::Spend, Of(CostType::powerFragment)},
    {"CPS", DeedType::Spend, Of(CostType::powerShard)},
    {"CPS", DeedType::Spend, Of(CostType::powerCrystal)},
    {"CT", DeedType::Spend, Of(CostType::coinF)},
    {"CLC", DeedType::Spend, Of(CostType::coinL)},
    {"CK", DeedType::Spend, Of(CostType::keyC)},
    {"GFJ", DeedType::GivePlane},
    {"GTZ", DeedType::GiveCoat},
    {"CEP", DeedType::CraftEquipment},
    {"UEP", DeedType::UpgradeEquipment},
    {"AEP", DeedType::AdvanceEquipment},
    {"UTC", DeedType::UpgradeTechnology},
    {"OLC", DeedType::DrawChest},
};

std::span<const DeedCode> DeedCodes() { return kCodes; }

std::span<const TaskActivity, 7> TaskActivities() {
  using Table = OARewardTaskCfgData;
  static constexpr TaskActivity activities[] = {
      {"DailyFFRwd", "ReceiveDailyFFRwd", true,
       []() -> const Table& { return *Config::Get<DailyFestivalFightRwdCfgData>(); }},
      {"SumFFRwd", "ReceiveSumFFRwd", false,
       []() -> const Table& { return *Config::Get<SumFestivalFightRwdCfgData>(); }},
      {"BigFightRwd", "ReceiveBigFightRwd", false, []() -> const Table& { return *Config::Get<BigFightRwdCfgData>(); }},
      {"DailyConsume", "ReceiveDailyConsumeRwd", true,
       []() -> const Table& { return *Config::Get<DailyConsumeRwdCfgData>(); }},
      {"SumConsume", "ReceiveSumConsumeRwd", false,
       []() -> const Table& { return *Config::Get<SumConsumeRwdCfgData>(); }},
      {"DailyRecharge", "ReceiveDailyRechargeRwd", true,
       []() -> const Table& { return *Config::Get<DailyRechargeRwdCfgData>(); }},
      {"SumRecharge", "ReceiveSumRechargeRwd", false,
       []() -> const Table& { return *Config::Get<SumRechargeRwdCfgData>(); }},
  };
  return activities;
}

static std::map<std::string, double> AmountsByCode(const std::vector<Deed>& deeds) {
  std::map<std::string, double> amounts;
  for (const DeedCode& code : kCodes) {
    const double amount = Progress(deeds, Of(code.Type), code.Qualifier, 0);
    if (amount > 0) amounts[std::string(code.Name)] += amount;
  }
  return amounts;
}

static bool AsksFor(const OARewardTaskPeriod& period, const std::string& code) {
  const bool isMoney = code == "CNY" || code == "USD";
  return std::ranges::count(period.taskList, isMoney ? "CASH" : code,
                            [](const auto& task) { return task->targetType; }) > 0;
}

static void CountForFestivals(const World& world, Player& player, const std::vector<Deed>& deeds) {
  const auto done = AmountsByCode(deeds);
  if (done.empty()) return;
  for (const TaskActivity& activity : TaskActivities()) {
    const auto period = activity.Periods().GetActivePeriod(ClockOf(world, player).Local());
    if (!period || std::ranges::none_of(done, [&](const auto& deed) { return AsksFor(*period, deed.first); })) continue;
    EditActivity(world, player, activity.Key, period->id, activity.IsDaily, [&](Dictionary& record) {
      Dictionary amounts = record["amt"].Entries();
      for (const auto& [code, amount] : done) {
        if (AsksFor(*period, code)) amounts.Set(code, amounts.GetDouble(code) + amount);
      }
      record.Set("amt", amounts);
    });
  }
}

// ---------------------------------------------------------------- the first days

/// These tasks begin anew each day. A task whose reward was taken counts no more on that day.
static void CountForCarnival(const World& world, Player& player, const std::vector<Deed>& deeds) {
  const auto& table = Config::Get<TeamCarnivalCfgData>();
  const auto counts = [&](const auto& task) { return Progress(deeds, task->targetType, task->targetExtra, 0) > 0; };
  if (std::ranges::none_of(table->GetTaskList(), counts)) return;
  EditPart(player, "OAProfile", "TeCa", [&](Dictionary& event) {
    if (IsFirstDaysOver(world, player, event, table->Duration)) return;
    const bool isToday = ClockOf(world, player).IsToday(event.GetDouble("tm"));
    Dictionary amounts = isToday ? event["amt"].Entries() : Dictionary();
    for (const auto& task : table->GetTaskList()) {
      const std::string id = std::to_string(task->id);
      const int present = amounts.GetInt(id);
      if (present < 0) continue;
      amounts.Set(id, std::lround(Progress(deeds, task->targetType, task->targetExtra, present)));
    }
    event.Set("amt", amounts);
    MarkToday(ClockOf(world, player), event);
  });
}

static void CountForFund(const World& world, Player& player, const std::vector<Deed>& deeds) {
  if (!std::ranges::count(deeds, Of(DeedType::Recharge), &Deed::Type)) return;
  EditPart(player, "OAProfile", "GrowFund", [&](Dictionary& fund) {
    if (IsFirstDaysOver(world, player, fund, Config::Get<GrowFundCfgData>()->Duration)) return;
    for (const auto& [key, currency] : {std::pair("CNY", Currency::CNY), {"USD", Currency::USD}}) {
      fund.Set(key, Progress(deeds, Of(DeedType::Recharge), Of(currency), fund.GetDouble(key)));
    }
  });
}

/// Battles can cost medals again. The player keeps what he once had enough medals for: achievements, and planes of the
/// first days.
static void NoteMedals(const World& world, Player& player) {
  constexpr int kReached = 1;
  const int medals = player.Keys.GetInt("VSPoint");
  const auto note = [](Dictionary& notes, int id, int value) {
    const std::string key = std::to_string(id);
    if (!notes.Has(key)) notes.Set(key, value);
  };
  Edit<Dictionary>(player, "Achievements", [&](Dictionary& states) {
    for (const auto& rung : Config::Get<AchievementCfgData>()->GetAchievementList("VSPoint")) {
      if (medals >= rung->condition) note(states, rung->id, kReached);
    }
  });
  const auto& table = Config::Get<MedalOfHonorCfgData>();
  if (IsFirstDaysOver(world, player, Read(player, "OAProfile")["MoH"].Entries(), table->Duration)) return;
  EditPart(player, "OAProfile", "MoH", [&](Dictionary& event) {
    Dictionary amounts = event["amt"].Entries();
    for (const auto& task : table->GetTaskList()) {
      if (medals >= task->targetAmount) note(amounts, task->id, medals);
    }
    event.Set("amt", amounts);
  });
}

void Settle(World& world, Player& player) {
  if (player.Deeds.empty() || !player.Number) return;
  Renew(world, player);
  const auto deeds = std::exchange(player.Deeds, {});
  CountForDay(player, deeds);
  CountForSeason(world, player, deeds);
  CountForNewcomer(world, player, deeds);
  CountForFestivals(world, player, deeds);
  CountForCarnival(world, player, deeds);
  CountForFund(world, player, deeds);
  if (std::ranges::count(deeds, Of(DeedType::FlightSeconds), &Deed::Type)) NoteMedals(world, player);
}
