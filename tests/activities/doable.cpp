#include "config/CfgDataCollection.h"
#include "config/bases/NavalBattleCfgData.h"
#include "config/economy/ResExchangeCfgData.h"
#include "config/events/GoldenHelmetCfgData.h"
#include "config/events/NewbieCarnivalCfgData.h"
#include "config/events/NewcomerCfgData.h"
#include "config/events/OARewardTaskCfgData.h"
#include "config/modes/CareerCfgData.h"
#include "config/modes/GameMode.h"
#include "config/modes/GameModeHelper.h"
#include "config/modes/SurvivalModeCfgData.h"
#include "config/refits/EquipmentCfgData.h"
#include "config/tasks/AchievementCfgData.h"
#include "config/tasks/DailyTaskCfgData.h"
#include "config/tasks/ScoreBoxCfgData.h"
#include "engine/text/Text.h"
#include "local/Deeds.h"
#include "local/GameServer.h"
#include "local/Goods.h"
#include "local/People.h"
#include "local/Till.h"
#include "profiles/Sortie.h"
#include "tests/config/GameTables.h"

// A player does all that any table asks for, by the game's own calls: with what he has by then, in the modes that are
// open to him, and within the time.

using Tables = CfgDataCollection;

namespace {

/// What battles take and bring for a pilot of middling skill in his first plane, the one of tests/battle/career.lua:
/// minutes with the way there and back, and the planes that he shoots down.
struct Fight {
  GameMode Mode;
  double Minutes;
  int Kills;
};
constexpr Fight kFights[] = {{GameMode::SURVIVAL, 4, 16},
                             {GameMode::BOSS, 2, 4},
                             {GameMode::DUEL, 3.5, 9},
                             {GameMode::CANNON_ONLY, 2.5, 5},
                             {GameMode::SCUFFLE, 3.5, 9},
                             {GameMode::LABS_NAVAL_BATTLE, 3, 5},
                             {GameMode::REALTIME_VER_1V1, 2.4, 2},
                             {GameMode::REALTIME_VER_2V2, 3, 4},
                             {GameMode::REALTIME_VER_4V4, 4, 5},
                             {GameMode::REALTIME_ACT_MELEE, 5.8, 5},
                             {GameMode::REALTIME_ACT_SC, 2.8, 2},
                             {GameMode::REALTIME_ACT_TSC, 2.2, 2},
                             {GameMode::REALTIME_ACT_BDB, 5.8, 3},
                             {GameMode::REALTIME_ACT_CFB, 6, 3}};
constexpr double kMinutesADay = 60, kMinutesBetween = .7, kStarsAMinute = 1, kCriticalHitsAnHour = 2.4;
constexpr int kGoldAMinute = 200, kExpAMinute = 22, kManoeuvresAMinute = 2;

struct Task {
  std::string Name;
  std::vector<DeedCode> Deeds;  // all of these count
  double Amount;
  double Days = 1;
  std::optional<int> Weekday = {};
};

/// A player's life from his first login on.
struct Life : GameTables {
  Life() {
    world.Steady = world.Now = [this] { return Now; };
    world.Quiet = true;
    world.TutorialsDone = false;
    Ask("Login");
    Ask("CompleteTutorialStageBatch", {R"(["LearnFight", "BuyPlane", "Rename", "BuyMissile", "BuyEngine"])"});
    REQUIRE(Ask("PurchaseNormalPlane", {101, 0}));
  }

  /// Whether the server does it.
  bool Ask(const char* method, const List& arguments = {}) {
    return Answer(world, player, method, arguments)["code"].To(0) == 0;
  }

  /// He flies for an hour a day, does all that the day asks for, and saves what it gives.
  void Live(int days) {
    for (; days > 0; days--) {
      player.Keys.Set("Exp", player.Keys.GetInt("Exp") + static_cast<int>(kMinutesADay * kExpAMinute));
      Give(player, "gold", static_cast<int>(kMinutesADay * kGoldAMinute));
      const Value slots = Read(player, "DailyTask")["slots"];
      for (const auto& [slot, task] : slots.Entries()) {
        world.Run(player, [&] { CountDeed(player, DeedType(task["tt"].To(0)), task["te"].To(0), 1e6); });
        CHECK(Ask("ReceiveDailyTaskReward", {slot.Text}));
      }
      for (const int box : Tables::Get<ScoreBoxCfgData>()->GetIds()) CHECK(Ask("ReceiveScoreBox", {box}));
      Ask("RefreshDailySignRwd");
      CHECK(Ask("ReceiveDailySignRwd", {Read(player, "OAProfile")["DailySign"]["day"].To(0) + 1}));
      Now += 1000LL * kDay;
      Ask("Login");
    }
  }

  // ---- in the air
  bool IsOpen(GameMode mode, std::optional<int> weekday) const {
    const auto isOpenOn = [&](int day) {
      return Standing{.Level = LevelOf(player), .Weekday = day}.LockOf(mode) == ModeLock::None;
    };
    if (weekday) return isOpenOn(*weekday);
    return std::ranges::any_of(std::array{0, 1, 2, 3, 4, 5, 6}, isOpenOn);
  }
  /// The player spends all of his time in one mode.
  void Fly(const Fight& fight, double days) {
    const auto& missions = Tables::Get<CareerCfgData>()->TaskList;
    const auto first = std::ranges::find(missions, fight.Mode, &CareerTask::MissionMode);
    const double untilOpen = first == missions.end() ? 0 : (*first)->NeedStar / kStarsAMinute;
    const double minutes = days * kMinutesADay - untilOpen;
    const auto battles = static_cast<int>(minutes / fight.Minutes);
    const auto crits = [&](int battle) { return static_cast<int>(battle * fight.Minutes / 60 * kCriticalHitsAnHour); };
    world.Run(player, [&] {
      for (int battle = 1; battle <= battles; battle++) {
        CountBattle(player, {.Mode = fight.Mode,
                             .Won = battle % 3 != 0,
                             .WithTeam = GameModeHelper::ModeCanTeam(fight.Mode),
                             .Kills = fight.Kills,
                             .CriticalHits = crits(battle) - crits(battle - 1),
                             .Seconds = static_cast<int>((fight.Minutes - kMinutesBetween) * 60)});
      }
      for (const auto deed : {DeedType::Roll, DeedType::BackRoll, DeedType::Climbout, DeedType::AnyManoeuvre}) {
        CountDeed(player, deed, 0, minutes * kManoeuvresAMinute);
      }
    });
  }

  // ---- on the ground. False: he can't do it once more.
  bool Step(const DeedCode& deed) {
    switch (deed.Type) {
      case DeedType::Share:
        return Ask("SharePlane");
      case DeedType::DrawChest:
        return Ask("PurchaseLuckyChest", {1});
      case DeedType::BuyWeapon:
        return Ask("PurchaseWeapon", {13, 1});
      case DeedType::UseItem: {
        constexpr int kBoost = 5;
        return Ask("PurchaseStoreProp", {kBoost, 1}) && Ask("UseRepositoryRes", {"DJ_2", 1});
      }
      case DeedType::CraftEquipment:
      case DeedType::UpgradeEquipment:
      case DeedType::AdvanceEquipment:
        return ImproveAny("UpgradeEquipment", 1, 4);
      case DeedType::UpgradeTechnology:
        return ImproveAny("UpgradeTechnology", 1001, 1020);
      case DeedType::GivePlane:
        return GiveFriend("GivePlaneToOther", 105);
      case DeedType::GiveCoat:
        return GiveFriend("GiveCoatToOtherAnyway", 10101);
      case DeedType::Spend:
        return SpendSome(static_cast<CostType>(deed.Qualifier));
      default:
        return false;
    }
  }
  bool ImproveAny(const char* call, int first, int last) {
    for (int place = first; place <= last; place++) {
      if (Ask(call, {101, place})) return true;
    }
    return false;
  }
  bool GiveFriend(const char* call, int gift) {
    const int coins = player.Keys.GetInt("CoinF");
    return std::ranges::any_of(Known(player, kFriends), [&](int other) {
      return Ask(call, {gift, other}) && player.Keys.GetInt("CoinF") < coins;
    });
  }
  bool SpendSome(CostType money) {
    switch (money) {
      case CostType::gold:
        return Ask("PurchaseWeapon", {13, 1});
      case CostType::diamond:
        return Ask("ResExchange_Store", {1, 1});
      case CostType::coinF:
        return Ask("SaleCoinF", {1});
      case CostType::coinL: {
        constexpr int kKeys = 10, kTenLegendary = 6;
        return Ask("ResExchange_LuckyCoin", {kKeys, 1}) || Ask("PurchaseLuckyChest", {kTenLegendary});
      }
      case CostType::keyC:
        return player.Keys.GetInt("KeyC") > 0 && Ask("PurchaseLuckyChest", {3});
      default:
        return ImproveAny("UpgradeEquipment", 1, 4);
    }
  }

  // ---- a task
  /// Repeats `act` until the task is done, and tells whether it is. Afterwards the player is as he was before.
  template <class F>
  bool IsDoneBy(const Task& task, F act) {
    const Dictionary before = player.Keys;
    const auto amount = [&] {
      double sum = 0;
      for (const DeedCode& deed : task.Deeds) sum += Read(player, "DailyTask")["slots"][Slot(deed)]["cur"].To(0);
      return sum;
    };
    EditPart(player, "DailyTask", "slots", [&](Dictionary& slots) {
      for (const DeedCode& deed : task.Deeds) {
        slots.Set(Slot(deed), Dictionary{{"tt", static_cast<int>(deed.Type)}, {"te", deed.Qualifier}});
      }
    });
    while (amount() < task.Amount && act()) {
    }
    const bool isDone = amount() >= task.Amount;
    player.Keys = before;
    return isDone;
  }
  static std::string Slot(const DeedCode& deed) { return std::to_string(1000 + deed.Qualifier); }

  bool Can(const Task& task) {
    if (task.Deeds[0].Type == DeedType::LogIn) return task.Amount <= task.Days;
    const auto flies = [&](const Fight& fight) {
      return IsOpen(fight.Mode, task.Weekday) && IsDoneBy(task, [&] { return Fly(fight, task.Days), false; });
    };
    return IsDoneBy(task, [&] { return Step(task.Deeds[0]); }) || std::ranges::any_of(kFights, flies);
  }
  void Needs(const Task& task) {
    const int type = static_cast<int>(task.Deeds[0].Type), qualifier = task.Deeds[0].Qualifier;
    CHECK_MESSAGE(Can(task), Format("{0} asks for {1} of {2}/{3}", task.Name, task.Amount, type, qualifier));
  }
  void NeedsOnEachWeekday(Task task) {
    for (int weekday = 0; weekday < 7; weekday++) {
      task.Weekday = weekday;
      CAPTURE(weekday);
      Needs(task);
    }
  }
  /// A table's numbers.
  static std::vector<DeedCode> Deed(int type, int qualifier) { return {{"", DeedType(type), std::max(qualifier, 0)}}; }

  int64_t Now = 1'704'153'600'000;  // a Tuesday
  World world;
  Player& player = world.Find("first");
};

}  // namespace

TEST_CASE_FIXTURE(Life, "each task of a day can be done on any day, from the level on at which it comes") {
  const auto& tasks = Tables::Get<DailyTaskCfgData>();
  std::vector<int> ids = tasks->GetTaskIds(99);
  std::ranges::stable_sort(ids, {}, [&](int id) { return tasks->GetDailyTaskCfgDetail(id)->level; });
  for (const int id : ids) {
    const auto task = tasks->GetDailyTaskCfgDetail(id);
    while (LevelOf(player) < task->level) Live(1);
    NeedsOnEachWeekday({std::to_string(id), Deed(task->taskType, task->targetExtra), double(task->targetAmount)});
  }
}

TEST_CASE_FIXTURE(Life, "each task of the season pass can be done before the season ends") {
  const auto& pass = Tables::Get<GoldenHelmetCfgData>();
  const auto season = pass->GetNextSeason(0);
  const double days = (season->closeTimestamp - season->startTimestamp) / kDay;
  Live(7);
  for (int week = 1; week <= GoldenHelmetCfgData::MaxWeekIndex; week++) {
    for (const auto& task : pass->GetTaskListWithWeekIdx(week)) {
      Needs({Format("Week {0}", week), Deed(task->targetType, task->targetExtra), double(task->targetAmount),
             days - 7 * (week - 1)});
    }
  }
}

TEST_CASE_FIXTURE(Life, "all that newcomers are asked to do can be done in their first week") {
  for (const auto& task : Tables::Get<TeamCarnivalCfgData>()->GetTaskList()) {
    NeedsOnEachWeekday({"The carnival", Deed(task->targetType, task->targetExtra), double(task->targetAmount)});
  }
  const auto& week = Tables::Get<NewbieCarnivalCfgData>();
  const int days = static_cast<int>(week->Duration) / kDay;
  Live(days);
  for (int day = 1; day <= days; day++) {
    for (const auto& task : week->GetNewbieTaskList(day)) {
      const auto kind = week->GetNewbieTaskMajorInfo(task->combineId / 1000);
      const bool isFlight = kind->targetType == static_cast<int>(DeedType::TotalFlightSeconds);
      if (kind->targetType == static_cast<int>(DeedType::Level)) {
        CHECK(LevelOf(player) >= task->targetAmount);
        continue;
      }
      Needs({Format("Day {0}", day),
             Deed(isFlight ? static_cast<int>(DeedType::FlightSeconds) : kind->targetType, kind->targetExtra),
             double(task->targetAmount), double(days)});
    }
  }
  for (const auto& task : Tables::Get<GrowFundCfgData>()->GetTaskList()) CHECK(LevelOf(player) >= task->targetAmount);
}

TEST_CASE_FIXTURE(Life, "each task of a festival can be done in its time") {
  constexpr int kFestivals = 3, kDays = 28;
  const auto ask = [&](std::string_view activityKey, auto needs) {
    const auto activity = std::ranges::find(TaskActivities(), activityKey, &TaskActivity::Key);
    for (int festival = 0; festival < kFestivals; festival++) {
      const auto period = activity->Periods().GetActivePeriod(DateTime(2024, 1, 2, 12, 0, 0).AddDays(festival * kDays));
      for (const auto& task : period->taskList) {
        std::vector<DeedCode> deeds;
        std::ranges::copy_if(DeedCodes(), std::back_inserter(deeds),
                             [&](const DeedCode& code) { return code.Name == task->targetType; });
        needs({period->tag + " " + task->targetType, deeds, task->targetAmount, activity->IsDaily ? 1.0 : kDays});
      }
    }
  };
  const auto onEachDay = [this](const Task& task) { NeedsOnEachWeekday(task); };
  Live(1);
  ask("DailyFFRwd", onEachDay);
  Live(6);  // he spends what he has saved
  ask("DailyConsume", onEachDay);
  Live(kDays - 7);
  ask("SumFFRwd", [this](const Task& task) { Needs(task); });
  ask("BigFightRwd", [this](const Task& task) { Needs(task); });
  // The last tasks on spending are for players who buy diamonds or friendship coins for 30 yuan.
  ask("SumConsume", [this](const Task& task) {
    if (Can(task)) return;
    const Dictionary before = player.Keys;
    const bool isForCoins = task.Deeds[0].Type != DeedType::Spend;
    SellPack(world, player, isForCoins ? "com.game.pack701" : "com.game.pack101");
    Needs(task);
    player.Keys = before;
  });
}

TEST_CASE_FIXTURE(Life, "each achievement can be reached, the longest in 150 hours") {
  const auto last = [](const char* tag) {
    return Tables::Get<AchievementCfgData>()->GetAchievementList(tag).back()->condition;
  };
  Live(7);
  const DeedCode counted[] = {{"CritCount", DeedType::CriticalHit},
                              {"TotleFlyTime", DeedType::FlightSeconds},
                              {"PVPWinCount", DeedType::WinBattle, static_cast<int>(BattleKind::Ranked)},
                              {"PVP1Kill", DeedType::Kill, ModeQualifier(GameMode::REALTIME_VER_1V1)},
                              {"PVP2Kill", DeedType::Kill, ModeQualifier(GameMode::REALTIME_VER_2V2)},
                              {"SurvivalKill", DeedType::Kill, ModeQualifier(GameMode::SURVIVAL)}};
  for (const DeedCode& deed : counted) Needs({std::string(deed.Name), {deed}, double(last(deed.Name.data())), 150});

  const auto& missions = Tables::Get<CareerCfgData>()->TaskList;
  CHECK(last("Start") <= 3 * std::ssize(missions));
  CHECK_FALSE(Tables::Get<CareerCfgData>()->GetTaskListInStage(last("Career")).empty());
  CHECK(last("BossKill") <= std::ranges::count(missions, GameMode::BOSS, &CareerTask::MissionMode));
  CHECK(last("SurvivalMaxWave") <= Tables::Get<SurvivalModeCfgData>()->MaxWave());
  CHECK(Tables::Get<NavalBattleCfgData>()->IsOpen(last("Mission")));
  for (const auto& [tag, place] : {std::pair("Engine", 1), {"Airfoil", 2}, {"Armor", 3}}) {
    CHECK(last(tag) <= Tables::Get<EquipmentCfgData>()->GetMaxStar(place));
  }
}
