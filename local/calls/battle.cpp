#include "battle/flow/missions/WaveMissionController.h"
#include "battle/flow/rewards/BattleResultCalcSimulator.h"
#include "battle/flow/status/BattleStatusMgr.h"
#include "battle/flow/status/BattleStatus_Career.h"
#include "battle/flow/status/BattleStatus_LevelRace.h"
#include "battle/flow/status/BattleStatus_NavalBattle.h"
#include "battle/flow/status/BattleStatus_Survival.h"
#include "config/CfgDataCollection.h"
#include "config/bases/NavalBattleCfgData.h"
#include "config/modes/CareerCfgData.h"
#include "config/modes/GameMode.h"
#include "config/modes/SurvivalModeCfgData.h"
#include "config/planes/PlaneEtcInfoCfgData.h"
#include "config/races/LevelRaceCfgData.h"
#include "config/races/LevelRaceX2CfgData.h"
#include "config/weapons/WeaponPriceCfgData.h"
#include "engine/object/Random.h"
#include "engine/text/Text.h"
#include "engine/type/Type.h"
#include "local/Deeds.h"
#include "local/GameServer.h"
#include "local/Goods.h"
#include "local/Periods.h"
#include "local/Rewards.h"
#include "profiles/records/GameEtcKey.h"
#include "profiles/records/NavalBattleProfile.h"
#include "server/calls/RPCCode.h"

using Config = CfgDataCollection;

// ---------------------------------------------------------------- the player's record

/// The key of a mode's record: {mission: stars}, {class: {lev}}.
static const char* RecordKey(GameMode mode) {
  switch (mode) {
    case GameMode::BOSS:
      return "TaskBoss";
    case GameMode::DUEL:
      return "TaskDuel";
    case GameMode::CANNON_ONLY:
      return "TaskCannonOnly";
    case GameMode::SCUFFLE:
      return "TaskScuffle";
    case GameMode::LEVEL_RACE:
      return "TaskLevelRace";
    case GameMode::LEVEL_RACE_X2:
      return "TaskLevelRaceX2";
    default:
      return "TaskWarship";
  }
}
static int StarsOf(const Player& player, GameMode mode, int mission) {
  return Read(player, RecordKey(mode)).Entries().GetInt(std::to_string(mission));
}
int TotalStars(const Player& player) {
  int total = 0;
  for (const auto& task : Config::Get<CareerCfgData>()->TaskList) {
    total += StarsOf(player, task->MissionMode, task->MissionID);
  }
  return total;
}
static int NavalTasks(const Player& player, int mission, int level) {
  return Read(player, "TaskWarship")["M" + std::to_string(mission)][std::to_string(level)].To(0);
}

RewardedPlayer DescribeForReward(const Player& player, double time) {
  const Dictionary counts = Read(player, "GameEtc").Entries();
  const bool today = ClockOf(player, time).IsToday(counts.GetDouble("daily"));
  return {
      .Level = LevelOf(player),
      .IsVip = player.Keys.GetDouble("Vip") > time,
      .GoldToday = today ? counts.GetInt("rwdGold") : 0,
      .CrystalValueToday = today ? counts.GetInt("rwdCrystalVal") : 0,
      .RandomSeed = counts.GetInt("seed"),
      .SurvivalMaxWave = counts.GetInt("SurvivalMaxWave"),
      .Stars = [&player](GameMode mode, int mission) { return StarsOf(player, mode, mission); },
      .NavalTasks = [&player](int mission, int level) { return NavalTasks(player, mission, level); },
  };
}

PremiumSnapshot PremiumsAt(const Player& player, double time) {
  std::vector<int> active;
  const Value premiums = Read(player, "Premiums");
  for (const auto& [id, span] : premiums.Entries()) {
    const std::string text = span.Text();  // "3600@1700000000"
    const auto parts = Split(text, '@');
    const double start = parts.size() == 2 ? ParseNumber<double>(parts[1]).value_or(0) : 0;
    const bool isActive = start <= time && time < start + ParseNumber<double>(parts[0]).value_or(0);
    if (isActive) active.push_back(NumberOf(id));
  }
  return PremiumSnapshot::Of(active);
}

// ---------------------------------------------------------------- what the client says

/// Refuses a report that can't be true: nobody believes a client.
static void Check(bool holds) {
  if (!holds) throw Refusal{RPCCode::BattleResultCalcError};
}
template <class T>
static T ReadNumber(const Dictionary& report, const char* key, T lowest, T highest) {
  const auto number = report[key].To<T>();
  Check(!report[key].IsNone() && number && *number >= lowest && *number <= highest);
  return *number;
}
static std::vector<int> ReadNumbers(const Dictionary& report, const char* key, int lowest, int highest) {
  std::vector<int> numbers;
  for (const Value& item : report[key].Items()) {
    const auto number = item.To<int>();
    Check(number && *number >= lowest && *number <= highest);
    numbers.push_back(*number);
  }
  Check(numbers.size() <= 1000);
  return numbers;
}

/// Races and missions at sea are flown in planes of one class.
static void CheckPlanes(const Dictionary& report, const Player& player, PlaneCategory wanted) {
  const std::vector<int> planes = ReadNumbers(report, "planes", 1, 1'000'000);
  const auto isFit = [&](int plane) {
    return OwnsPlane(player, plane) && Config::Get<PlaneEtcInfoCfgData>()->GetPlaneCategory(plane) == wanted;
  };
  Check(!planes.empty() && std::ranges::all_of(planes, isFit));
}

static void ReadMission(BattleStatus_Offline& status, const Dictionary& report, const World& world,
                        const Player& player) {
  if (auto* const survival = dynamic_cast<BattleStatus_Survival*>(&status)) {
    survival->wave = ReadNumber(report, "wave", 0, Config::Get<SurvivalModeCfgData>()->MaxWave());
  } else if (auto* const career = dynamic_cast<BattleStatus_Career*>(&status)) {
    const auto task = Config::Get<CareerCfgData>()->GetCareerTask(status.gameMode, status.missionID);
    Check(task && TotalStars(player) >= task->NeedStar);
    career->hpRemainRate = ReadNumber(report, "hpRemainRate", 0.f, 1.f);
    career->cannonHitRate = ReadNumber(report, "cannonHitRate", 0.f, 1.f);
    career->rank = ReadNumber(report, "rank", status.gameMode == GameMode::SCUFFLE ? 1 : 0, 99);
  } else if (auto* const race = dynamic_cast<BattleStatus_LevelRace*>(&status)) {
    race->raceType = report.GetEnum("raceType", LevelRaceType::Length);
    race->score = ReadNumber(report, "score", 0, 1'000'000);
    // The week's random seed, as the client has it.
    const int seed = Read(player, WeekKey(world, player, "WeekInfo", status.startTime)).Entries().GetInt("seed") + 1;
    race->seed = status.gameMode == GameMode::LEVEL_RACE ? 0 : seed;
    const int levels = status.gameMode == GameMode::LEVEL_RACE
                           ? Config::Get<LevelRaceCfgData>()->GetMaxLevel(race->raceType)
                           : Config::Get<LevelRaceX2CfgData>()->GetMaxLevel(race->raceType);
    const Dictionary record =
        Read(player, WeekKey(world, player, RecordKey(status.gameMode), status.startTime)).Entries();
    const int next = record[EnumName(race->raceType)]["lev"].To(0) + 1;
    Check(race->raceType != LevelRaceType::Length && status.missionID == next && next <= levels);  // each pays once
    CheckPlanes(report, player, Config::Get<LevelRaceCfgData>()->GetMatchCategory(race->raceType));
  } else if (auto* const naval = dynamic_cast<BattleStatus_NavalBattle*>(&status)) {
    const auto table = Config::Get<NavalBattleCfgData>();
    naval->mLev = ReadNumber(report, "mLev", 1, 100);
    const auto level = table->GetNavalBattleLevelBean(status.missionID, naval->mLev);
    Check(level && table->IsOpen(status.missionID));
    NavalBattleProfile record;  // missions open one after the other, as in the player's client
    record.LoadProfile(player.Keys["TaskWarship"].Text());
    Check(record.IsPreviousMissionPassedLevel1(status.missionID) &&
          naval->mLev <= record.GetMissionLevel(status.missionID));
    CheckPlanes(report, player, level->planeCategory);
    const int tasks = static_cast<int>(level->subtaskList.size());
    naval->taskMask = ReadNumber(report, "taskMask", 0, (1 << tasks) - 1);
    naval->cbAtTask = ReadNumbers(report, "cbAtTask", 1, tasks);
    naval->mbAtTask = ReadNumbers(report, "mbAtTask", 1, tasks);
  }
}

/// The shortest time that the battle can have taken: enemies come in waves, and never more than ten at once.
static double LeastSeconds(const BattleStatus_Offline& status) {
  constexpr int kInWave = 10;
  const auto* const survival = dynamic_cast<const BattleStatus_Survival*>(&status);
  const int waves = std::max(survival ? survival->wave : 1, static_cast<int>(status.npcPlaneList.size()) / kInWave);
  return WaveMissionController::TimeBetweenWaves() * static_cast<float>(waves - 1);
}

/// The calendar's lead over the clock that nobody sets, in seconds. It falls when the calendar is put back.
static double Lead(const World& world) { return static_cast<double>((world.Now() - world.Steady()) / 1000); }

static Ref<BattleStatus_Offline> ReadStatus(const Dictionary& report, World& world, const Player& player) {
  constexpr int kMany = 100'000'000;
  const auto mode = report.GetEnum("gameMode", GameMode::TUTORIAL);
  const auto status = BattleStatusMgr::MakeStatus(mode);
  Check(status != nullptr);
  status->gameMode = mode;
  status->missionID = ReadNumber(report, "missionID", 0, 1000);
  constexpr double kLatest = 1e11;
  status->startTime = ReadNumber(report, "startTime", 0.0, kLatest);
  status->finishTime = ReadNumber(report, "finishTime", status->startTime, kLatest);
  if (const double ahead = status->finishTime - world.Seconds(); ahead > 0) {
    // The clock was put back during the battle, which has ended just now.
    status->startTime -= ahead;
    status->finishTime -= ahead;
  }
  status->gameTime = ReadNumber(report, "gameTime", 0, kDay);
  status->criCnt = ReadNumber(report, "criCnt", 0, kMany);
  status->npcPlaneList = ReadNumbers(report, "npcPlaneList", 1, kMany);
  status->totalDamage = ReadNumber(report, "totalDamage", 0.f, static_cast<float>(kMany));
  status->totalLostHp = ReadNumber(report, "totalLostHp", 0.f, static_cast<float>(kMany));
  status->gameResult = ReadNumber(report, "#win", 0, 1) == 1 ? GameResult::Win : GameResult::Lose;
  ReadMission(*status, report, world, player);

  // Nobody flies two battles at once, or one twice. When the clock was put back since the end of the last one, that
  // says nothing.
  const Dictionary counts = Read(player, "GameEtc").Entries();
  const double last = counts.GetDouble("lastBattle");
  const bool wasPutBack = last > world.Seconds() || Lead(world) < counts.GetDouble("lastLead") - 2;
  Check((status->startTime >= last && status->finishTime >= last + 1) || wasPutBack);
  const double passed = status->finishTime - status->startTime;
  Check(passed >= LeastSeconds(*status));
  status->gameTime = std::min(status->gameTime, static_cast<int>(passed));
  return status;
}

// ---------------------------------------------------------------- what becomes of it

/// Takes what was used in the battle from the player's stock, as his client has done already with its copy.
static void TakeUsed(Player& player, const char* stock, const std::string& prefix, const Dictionary& used) {
  if (used.Size() == 0) return;
  Edit<Dictionary>(player, stock, [&](Dictionary& amounts) {
    for (const auto& [id, value] : used) {
      const int amount = ReadNumber(used, id.Text.c_str(), 0, 100'000'000);
      const bool isFree = prefix.empty() && Config::Get<WeaponPriceCfgData>()->IsFreeWeapon(NumberOf(id));
      const std::string key = prefix + id.Text;
      if (!isFree && amounts.Has(key)) amounts.Set(key, std::max(amounts.GetInt(key) - amount, 0));
    }
  });
}

void TakeWeapons(Player& player, const Dictionary& used) { TakeUsed(player, "MissileGr", "", used); }
void TakeColorSmokes(Player& player, const Dictionary& used) { TakeUsed(player, "Repo", "YG_", used); }

void PayReward(Player& player, GameMode mode, const Dictionary& reward, double time) {
  const RewardedPlayer before = DescribeForReward(player, time);
  player.Keys.Set("Exp", player.Keys.GetInt("Exp") + reward.GetInt("exp"));
  for (const char* resource : {"gold", "diamond", "powerFragment", "powerShard", "powerCrystal"}) {
    if (reward.GetInt(resource) > 0) Give(player, resource, reward.GetInt(resource));
  }
  Edit<Dictionary>(player, "GameEtc", [&](Dictionary& counts) {
    const bool isLimited = BattleResultCalcSimulator::IsAddExtraRewardMode(mode);
    counts.Set("rwdGold", before.GoldToday + (isLimited ? reward.GetInt("gold") : 0));
    counts.Set("rwdCrystalVal", before.CrystalValueToday + reward.GetInt("#crystalValue"));
    MarkToday(ClockOf(player, time), counts, "daily");
  });
}

/// Keeps what the player has reached: stars and levels only rise.
static void KeepProgress(World& world, Player& player, const BattleStatus_Offline& status, const Dictionary& reward) {
  const std::string mission = std::to_string(status.missionID);
  const auto raise = [](Dictionary& record, const std::string& key, int value) {
    if (value > record.GetInt(key)) record.Set(key, value);
  };
  if (dynamic_cast<const BattleStatus_Career*>(&status)) {
    Edit<Dictionary>(player, RecordKey(status.gameMode),
                     [&](Dictionary& stars) { raise(stars, mission, reward.GetInt("newStar")); });
  } else if (const auto* race = dynamic_cast<const BattleStatus_LevelRace*>(&status)) {
    if (status.gameResult != GameResult::Win) return;
    const std::string key = WeekKey(world, player, RecordKey(status.gameMode), status.startTime);
    EditPart(player, key.c_str(), EnumName(race->raceType),
             [&](Dictionary& record) { raise(record, "lev", status.missionID); });
  } else if (const auto* naval = dynamic_cast<const BattleStatus_NavalBattle*>(&status)) {
    const int mask = NavalTasks(player, status.missionID, naval->mLev) | naval->taskMask;
    const auto bean = Config::Get<NavalBattleCfgData>()->GetNavalBattleBean(status.missionID);
    const bool isWhole = mask == (1 << bean->GetLevelBean(naval->mLev)->subtaskList.size()) - 1;
    const bool isPassed = isWhole && naval->mLev == bean->LevelCnt();
    const bool wasPassed = Read(player, "TaskWarship")["resetRwd"].Entries().Has(mission);
    EditPart(player, "TaskWarship", "M" + mission, [&](Dictionary& levels) {
      levels.Set(std::to_string(naval->mLev), mask);
      if (isPassed) levels.Set("-1", 1);
    });
    if (isPassed && !wasPassed) {
      EditPart(player, "TaskWarship", "resetRwd",
               [&](Dictionary& times) { times.Set(mission, world.Seconds() + kMissionRest); });
    }
  }
}

static void KeepCounts(const World& world, Player& player, const BattleStatus_Offline& status, const Dictionary& reward,
                       const RewardedPlayer& before) {
  const int stars = TotalStars(player);
  Edit<Dictionary>(player, "GameEtc", [&](Dictionary& counts) {
    const auto add = [&](const char* key, int amount) { counts.Set(key, counts.GetInt(key) + amount); };
    add("CritCount", status.criCnt);
    add("TotleFlyTime", status.gameTime);
    if (status.gameMode == GameMode::SURVIVAL) {
      add("SurvivalKill", status.GetKillNpcCount());
      counts.Set("SurvivalMaxWave", std::max(before.SurvivalMaxWave, reward.GetInt("wave")));
    }
    if (dynamic_cast<const BattleStatus_Career*>(&status)) add("CareerFlyTime", status.gameTime);
    counts.Set(GameEtcKey::CareerStars, stars);

    counts.Set("seed", Random::Range(1, 1'000'000));
    counts.Set("lastBattle", status.finishTime);
    counts.Set("lastLead", Lead(world));
  });
}

/// The time that decides about VIP and the limits of a day. It is the battle's end: the server may hear of that days
/// later, and still pays what the result has shown. But a client may claim any time, so nobody gets back to days long
/// before the last one that was paid, or before he began to play.
static double TimeOfPayment(const World& world, const Player& player, const BattleStatus_Offline& status) {
  const double began = Read(player, "NewbieRecord").Entries().GetDouble("reg");
  const double lastPaid = Read(player, "GameEtc").Entries().GetDouble("daily");
  const double latest = std::min(std::max(began, lastPaid), world.Seconds());
  const auto flown = ClockOf(player, status.finishTime);
  // Journeys move `latest` by hours, which `IsToday` allows for.
  return flown.IsToday(latest) ? flown.Now : std::max(flown.Now, latest);
}

static Dictionary HandleOfflineGameResult(World& world, Player& player, const List& arguments) {
  const Value report = ReadJson(arguments.at(0), ValueKind::Dictionary);
  const auto status = ReadStatus(report.Entries(), world, player);
  const double paidAt = TimeOfPayment(world, player, *status);
  const RewardedPlayer before = DescribeForReward(player, paidAt);
  const Dictionary reward =
      BattleResultCalcSimulator::CalcBattleResult(*status, PremiumsAt(player, status->startTime), before);
  TakeWeapons(player, report["weapon"].Entries());
  TakeColorSmokes(player, report["colorSmoke"].Entries());
  PayReward(player, status->gameMode, reward, paidAt);
  KeepProgress(world, player, *status, reward);
  KeepCounts(world, player, *status, reward, before);
  CountBattle(player, {.Mode = status->gameMode,
                       .Won = status->gameResult == GameResult::Win,
                       .Kills = static_cast<int>(status->npcPlaneList.size()),  // without ships' guns
                       .CriticalHits = status->criCnt,
                       .Seconds = status->gameTime});
  return {};
}

// ---------------------------------------------------------------- tasks on flying

static Dictionary ReportFightCtrlTask(World&, Player& player, const List& arguments) {
  const Value report = ReadJson(arguments.at(0), ValueKind::Dictionary);
  for (const auto& [key, value] : report.Entries()) {
    const auto type = static_cast<DeedType>(NumberOf(key));
    Check(type >= DeedType::Roll && type <= DeedType::AnyManoeuvre);
    CountDeed(player, type, 0, ReadNumber(report.Entries(), key.Text.c_str(), 0, kDay));
  }
  return {};
}

static const Calls battleCalls{
    {"HandleOfflineGameResult", HandleOfflineGameResult},
    {"ReportFightCtrlTask", ReportFightCtrlTask},
};
