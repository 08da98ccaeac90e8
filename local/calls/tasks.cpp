#include "config/CfgDataCollection.h"
#include "config/CfgDataUtils.h"
#include "config/EquipmentType.h"
#include "config/events/DailySignRwdCfgData.h"
#include "config/modes/GameMode.h"
#include "config/planes/PlaneEtcInfoCfgData.h"
#include "config/tasks/AchievementCfgData.h"
#include "config/tasks/DailyTaskCfgData.h"
#include "config/tasks/ScoreBoxCfgData.h"
#include "engine/text/Text.h"
#include "local/GameServer.h"
#include "local/Goods.h"
#include "local/Periods.h"
#include "profiles/planes/EquipmentProfile.h"
#include "profiles/planes/TechnologyProfile.h"
#include "profiles/records/CareerRecordMgr.h"
#include "profiles/records/GameEtcKey.h"
#include "profiles/records/NavalBattleProfile.h"
#include "server/calls/RPCCode.h"

// The player's daily round.

using Config = CfgDataCollection;

// ---------------------------------------------------------------- the tasks of the day

static Dictionary ReceiveDailyTaskReward(World& world, Player& player, const List& arguments) {
  const std::string slot = arguments.at(0).Text();
  Ref<DailyTaskCfgDetail> row;
  EditPart(player, "DailyTask", "slots", [&](Dictionary& slots) {
    Dictionary task = slots[slot].Entries();
    row = Config::Get<DailyTaskCfgData>()->GetDailyTaskCfgDetail(task.GetInt("id"));
    CheckDue(row && task.GetDouble("rcv") <= 0 && task.GetInt("cur") >= row->targetAmount);
    task.Set("rcv", world.Seconds());
    slots.Set(slot, task);
  });
  Edit<Dictionary>(player, "ScoreBox", [&](Dictionary& day) { day.Set("sc", day.GetInt("sc") + row->score); });
  GiveRewards(player, row->reward);
  return {};
}

static Dictionary ReceiveScoreBox(World&, Player& player, const List& arguments) {
  const auto row = Config::Get<ScoreBoxCfgData>()->GetScoreBoxCfgDetail(arguments.at(0).To(0));
  Edit<Dictionary>(player, "ScoreBox", [&](Dictionary& day) {
    Dictionary boxes = day["box"].Entries();
    const std::string id = arguments[0].Text();
    CheckDue(row && day.GetInt("sc") >= row->score && boxes[id].Entries().GetInt("rcv") == 0);
    boxes.Set(id, Dictionary{{"rcv", 1}});
    day.Set("box", boxes);
  });
  GiveRewards(player, row->reward);
  return {};
}

// ---------------------------------------------------------------- achievements

template <class Profile>
static Ref<Profile> Read(const Player& player, const char* key) {
  const auto profile = New<Profile>();
  profile->LoadProfile(player.Keys[key].Text());
  return profile;
}

static int Planes(const Player& player, PlaneCategory category) {
  const Value planes = Read(player, "OwnerPlanes");
  return static_cast<int>(std::ranges::count_if(planes.Items(), [=](const Value& id) {
    const auto plane = Config::Get<PlaneEtcInfoCfgData>()->GetPlaneEtcInfo(id.To(0));
    return plane && plane->Category == category;
  }));
}
static int FullTechs(const Player& player) {
  const auto techs = Read<TechnologyProfile>(player, "OwnerTechnology");
  const Value planes = Read(player, "OwnerPlanes");
  return static_cast<int>(
      std::ranges::count_if(planes.Items(), [&](const Value& id) { return techs->IsFullTech(id.To(0)); }));
}
static CareerRecords Career(const Player& player) {
  CareerRecords career;
  career.LoadRecord(GameMode::BOSS, player.Keys["TaskBoss"].Text());
  career.LoadRecord(GameMode::DUEL, player.Keys["TaskDuel"].Text());
  career.LoadRecord(GameMode::CANNON_ONLY, player.Keys["TaskCannonOnly"].Text());
  career.LoadRecord(GameMode::SCUFFLE, player.Keys["TaskScuffle"].Text());
  return career;
}
template <EquipmentType Type>
static int Stars(const Player& player) {
  return Read<EquipmentProfile>(player, "Equipment")->GetOwnedEquipmentMaxStar(Type);
}

/// How much a player has of what achievements count.
static int Reached(const Player& player, const std::string& tag) {
  struct Source {
    std::string_view Tag;
    int (*Read)(const Player&);
  };
  static constexpr Source sources[] = {
      {"Start", [](const Player& p) { return Career(p).GetTotalStar(); }},
      {"Career", [](const Player& p) { return Career(p).GetPerfectCareerStage(); }},
      {"BossKill", [](const Player& p) { return Career(p).GetCompleteBossCnt(); }},
      {"Mission",
       [](const Player& p) { return Read<NavalBattleProfile>(p, "TaskWarship")->GetPassedMissionCntBysequence(); }},
      {"VSPoint", [](const Player& p) { return p.Keys.GetInt("VSPoint"); }},
      {"Exp", [](const Player& p) { return p.Keys.GetInt("Exp"); }},
      {"Tech", FullTechs},
      {"A", [](const Player& p) { return Planes(p, PlaneCategory::A); }},
      {"S", [](const Player& p) { return Planes(p, PlaneCategory::S); }},
      {"X", [](const Player& p) { return Planes(p, PlaneCategory::X); }},
      {"Engine", Stars<EquipmentType::Engine>},
      {"Airfoil", Stars<EquipmentType::Airfoil>},
      {"Armor", Stars<EquipmentType::Armor>},
  };
  const auto* source = std::ranges::find(sources, tag, &Source::Tag);
  if (source != std::end(sources)) return source->Read(player);
  const std::string count = tag == "PVPWinCount" ? GameEtcKey::RankedWins : tag;  // all others are counters of battles
  return Read(player, "GameEtc").Entries().GetInt(count);
}

static Dictionary ReceiveAchievmentReward(World&, Player& player, const List& arguments) {
  const auto achievement = Config::Get<AchievementCfgData>()->GetAchievement(arguments.at(0).To(0));
  if (!achievement) throw Refusal{RPCCode::ArgumentDismatchCode};
  Edit<Dictionary>(player, "Achievements", [&](Dictionary& states) {
    constexpr int kReached = 1, kReceived = 2;
    const std::string id = std::to_string(achievement->id);
    const int state = states.GetInt(id);
    CheckDue(state == kReached || (state == 0 && Reached(player, achievement->tag) >= achievement->condition));
    states.Set(id, kReceived);
  });
  Give(player, "diamond", achievement->reward);
  return {};
}

// ---------------------------------------------------------------- the sign-in

static Dictionary ReceiveDailySignRwd(World& world, Player& player, const List& arguments) {
  const int day = arguments.at(0).To(0);
  std::string reward;
  EditPart(player, "OAProfile", "DailySign", [&](Dictionary& record) {
    reward = Config::Get<DailySignRwdCfgData>()->GetDailyReward(record.GetInt("sch"), day - 1);
    CheckDue(day == record.GetInt("day") + 1 && !reward.empty() &&
             !ClockOf(world, player).IsToday(record.GetDouble("tm")));
    record.Set("day", day);
    record.Set("tm", world.Seconds());
  });
  GiveRewards(player, reward);
  return {};
}

/// Once all of a scheme is taken, the next one begins on the next day. The last one comes again.
static Dictionary RefreshDailySignRwd(World& world, Player& player, const List&) {
  EditPart(player, "OAProfile", "DailySign", [&](Dictionary& record) {
    const auto& table = Config::Get<DailySignRwdCfgData>();
    const int scheme = table->VerifySchemeIdx(record.GetInt("sch"));
    const auto days = std::ssize(table->GetRewardsWithScheme(scheme));
    CheckDue(record.GetInt("day") >= days && !ClockOf(world, player).IsToday(record.GetDouble("tm")));
    record.Set("sch", table->VerifySchemeIdx(scheme + 1));
    record.Set("day", 0);
  });
  return {};
}

static const Calls tasksCalls{
    {"RefreshDailyTask", [](World&, Player&, const List&) { return Dictionary(); }},  // each call begins a new day
    {"ReceiveDailyTaskReward", ReceiveDailyTaskReward},
    {"ReceiveScoreBox", ReceiveScoreBox},
    {"ReceiveAchievmentReward", ReceiveAchievmentReward},
    {"ReceiveDailySignRwd", ReceiveDailySignRwd},
    {"RefreshDailySignRwd", RefreshDailySignRwd},
};
