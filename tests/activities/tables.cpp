/*
 * Checks the game's real tables against each other and against the code that counts deeds. Rounds
 * looks up texts, pictures and rewards, while IsCounted and CountAll play battles and deeds in a
 * World and read the player's stored records to see whether a task can make progress at all. The
 * cases then walk through levels, seasons, festivals and the first week, often over twenty years
 * of dates. A new row therefore needs its texts, its pictures and a deed that counts for it, or a
 * case here fails.
 */
#include "config/CfgDataCollection.h"
#include "config/economy/ExpCfgData.h"
#include "config/economy/RepositoryCfgData.h"
#include "config/events/BulletinCfgData.h"
#include "config/events/DailySignRwdCfgData.h"
#include "config/events/FestivalCfgData.h"
#include "config/events/GoldenHelmetCfgData.h"
#include "config/events/MedalOfHonorCfgData.h"
#include "config/events/NewbieCarnivalCfgData.h"
#include "config/events/NewcomerCfgData.h"
#include "config/events/OARewardTaskCfgData.h"
#include "config/modes/GameMode.h"
#include "config/planes/PlaneEtcInfoCfgData.h"
#include "config/settings/MiscCfgData.h"
#include "config/tasks/AchievementCfgData.h"
#include "config/tasks/DailyTaskCfgData.h"
#include "config/tasks/GrowUpCfgData.h"
#include "config/tasks/ScoreBoxCfgData.h"
#include "engine/asset/Json.h"
#include "engine/asset/StoredFile.h"
#include "engine/text/DateTime.h"
#include "engine/text/Text.h"
#include "local/Deeds.h"
#include "local/World.h"
#include "server/calls/ChestRewardResponseItem.h"
#include "tests/config/GameTables.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"
#include "ui/activities/hub/ActivityInfo.h"

using Tables = CfgDataCollection;

/// The game's own tables, with its texts and pictures.
struct Rounds : GameTables {
  // Gathers the keys of the files in the languages folder. Texts serves as a set: what matters
  // later is whether a key is there, so each gets a plain 1. A key found in one file is enough.
  Rounds() {
    for (const auto& file : std::filesystem::directory_iterator(Content() / "languages")) {
      const Value feature = Json::ParseFile(ReadFile(file.path()), file.path().string());
      for (const auto& [key, text] : feature.Entries()) Texts.Set(key, 1);
    }
  }
  void NeedText(const std::string& key) const { CHECK_MESSAGE(Texts.Has(key), key); }
  // A picture may be a png or jpg among the sprites or a png in their planes folder; one of the
  // three is enough.
  static void NeedSprite(const std::string& name) {
    const auto sprites = Content() / "ui/sprites";
    const bool isThere = std::filesystem::exists(sprites / (name + ".png")) ||
                         std::filesystem::exists(sprites / (name + ".jpg")) ||
                         std::filesystem::exists(sprites / "planes" / (name + ".png"));
    CHECK_MESSAGE(isThere, name);
  }
  /// Each reward in the text is something that there is, and has a picture.
  static void NeedRewards(const std::string& rewards) {
    const auto items = ChestRewardResponseItem::Parse(rewards);
    CHECK_MESSAGE(!items.empty(), rewards);
    for (const auto& item : items) {
      CHECK_MESSAGE(item.amount > 0, rewards);
      const std::string icon = UIDataUtils::GetRewardIcon(item.resId);
      // This name is ruled out by itself, since NeedSprite would be content as soon as a picture
      // of that name exists.
      CHECK_MESSAGE(icon != "Mode_labs_unknown", item.resId);
      NeedSprite(icon);
    }
  }

  Dictionary Texts;
};

/// Whether some deed counts for such a task.
static bool IsCounted(int type, int extra) {
  // Gives a new player a single daily task of this type, lets the player do a broad range of deeds
  // and looks whether the task's "cur" has risen. Begin comes first and in a call of its own, so
  // that the record written next replaces what the player started with.
  World world;
  Player& player = world.Find("first");
  world.Run(player, [&] { world.Begin(player); });
  // The record carries the world's present second, so that it belongs to the current day.
  player.Keys.Set("DailyTask",
                  Json::Write(Dictionary{{"tm", world.Seconds()},
                                         {"slots", Dictionary{{"1", Dictionary{{"tt", type}, {"te", extra}}}}}}));
  world.Run(player, [&] {
    // Goes through the mode numbers from 0 to 109, so a task that is tied to one mode meets its
    // battle. Each battle is won, with a team, and has a kill and a critical hit, to serve other
    // conditions as well.
    for (int mode = 0; mode < 110; mode++) {
      CountBattle(player,
                  {.Mode = GameMode(mode), .Won = true, .WithTeam = true, .Kills = 1, .CriticalHits = 1, .Seconds = 1});
    }
    using enum DeedType;
    for (const auto deed : {LogIn, Share, DrawChest, BuyWeapon, UseItem, UpgradeEquipment, UpgradeTechnology}) {
      CountDeed(player, deed);
    }
    CountDeed(player, Spend, static_cast<int>(CostType::gold));
    for (int id = 501; id <= 521; id++) CountDeed(player, DeedType(id));
  });
  // A missing slot or count reads as 0, and so as not counted.
  return Json::Parse(player.Keys["DailyTask"].Text())["slots"]["1"]["cur"].To(0) > 0;
}

TEST_CASE_FIXTURE(Rounds, "a day offers tasks that can be done, and they fill its boxes") {
  const auto& tasks = Tables::Get<DailyTaskCfgData>();
  const auto all = tasks->GetTaskIds(99);
  CHECK(all.size() == 24);
  for (const int level : {1, 3, 40}) {
    int score = 0;
    const auto offered = tasks->GetTaskIds(level);
    CHECK(offered.size() >= 10);
    for (const int id : offered) score = std::max(score, tasks->GetDailyTaskCfgDetail(id)->score);
    // Takes ten tasks a day: the best one offered at this level and nine more at 10 points each.
    // If the best gives 20, the fifth box may ask for 110 at most. This holds as long as no task
    // gives less than 10.
    CHECK(9 * 10 + score >= Tables::Get<ScoreBoxCfgData>()->GetScoreBoxCfgDetail(5)->score);
  }
  for (const int id : all) {
    const auto task = tasks->GetDailyTaskCfgDetail(id);
    CAPTURE(id);
    CHECK(IsCounted(task->taskType, task->targetExtra));
    // D4 fills the id up to four digits, so task 31 needs the text DTT_0031.
    NeedText(Format("DTT_{0:D4}", id));
    NeedText(Format("DTD_{0:D4}", id));
    NeedSprite(UIDataUtils::IconId2Name(task->iconId));
    NeedRewards(task->reward);
  }
  for (const int box : Tables::Get<ScoreBoxCfgData>()->GetIds()) {
    NeedRewards(Tables::Get<ScoreBoxCfgData>()->GetScoreBoxCfgDetail(box)->reward);
  }
  for (const int scheme : {0, 1}) {
    const auto& days = Tables::Get<DailySignRwdCfgData>()->GetRewardsWithScheme(scheme);
    CHECK(days.size() == 28);
    for (const std::string& day : days) NeedRewards(day);
  }
}

TEST_CASE_FIXTURE(Rounds, "each level is a milestone, which tells what opens there") {
  const auto& points = Tables::Get<GrowUpCfgData>()->GetAllGrowUpPoints();
  CHECK(points.size() == 40);
  // Pairs each level limit in the settings with the function that the milestone of that level has
  // to announce. Whoever moves a limit must move the function in the milestones too. As func is
  // compared with a list of one, no two of these functions can share a level.
  const std::pair<const char*, int> functions[] = {
      {"TaskLimitLev", 1015},      {"CrtstalLimitLev", 1001},     {"CareerLimitLev", 1003}, {"Pvp4LimitLev", 1016},
      {"TeamLimitLev", 1004},      {"NavalBattleLimitLev", 1005}, {"FriendLimitLev", 1012}, {"ActCFBLimitLev", 1009},
      {"WorldChatLimitLev", 1013}, {"ActBDBLimitLev", 1010},      {"ActTSCLimitLev", 1011}, {"LevelRaceLimitLev", 1006},
      {"GiveLimitLev", 1014}};
  for (const auto& [limit, function] : functions) {
    const int level = Tables::Get<MiscCfgData>()->Get(limit, 0);
    CAPTURE(std::string(limit));
    // Without a milestone the next line would follow a null pointer, so the case ends here.
    REQUIRE(Tables::Get<GrowUpCfgData>()->GetGrowUpPoint(level));
    CHECK(Tables::Get<GrowUpCfgData>()->GetGrowUpPoint(level)->func == std::vector{function});
  }
  for (const auto& point : points) NeedRewards(point->reward);

  const auto& achievements = Tables::Get<AchievementCfgData>();
  CHECK(achievements->GetAllAchievementTag().size() == 20);
  for (const std::string& tag : achievements->GetAllAchievementTag()) {
    // exchange hands back the condition of the rung before and stores the present one. Conditions
    // must therefore rise strictly, and the first has to be above 0: 5, 10, 10 would fail at the
    // third rung.
    int last = 0;
    for (const auto& rung : achievements->GetAchievementList(tag))
      CHECK(rung->condition > std::exchange(last, rung->condition));
    NeedText("AchievementName_" + tag);
    NeedText("AchievementDesc_" + tag);
  }

  // For the planes that achievements ask for, nobody has to pay real money.
  const int firstPay = Tables::Get<MiscCfgData>()->Get("FirstPayPlane", 0);
  for (const auto& [tag, category] :
       {std::pair("A", PlaneCategory::A), {"S", PlaneCategory::S}, {"X", PlaneCategory::X}}) {
    // Counts the planes of the category that can be had without real money, which leaves out the
    // first-pay plane and those sold in cash packs alone. The last rung has the highest condition,
    // as checked above, so comparing that one covers the whole ladder.
    int free = 0;
    for (const int id : Tables::Get<PlaneEtcInfoCfgData>()->GetPlaneList(category)) {
      const auto plane = Tables::Get<PlaneEtcInfoCfgData>()->GetPlaneEtcInfo(id);
      if (id != firstPay && plane->UnlockType != PlaneUnlockType::cashPackOnly) free++;
    }
    CHECK(achievements->GetAchievementList(tag).back()->condition <= free);
  }
}

TEST_CASE_FIXTURE(Rounds, "a season runs or begins in three days, and its tasks lead up to its rewards") {
  const auto& pass = Tables::Get<GoldenHelmetCfgData>();
  // Steps of 23 days through twenty years take samples from many seasons without trying each day.
  for (int day = 0; day < 366 * 20; day += 23) {
    const double noon = DateTime(2024, 1, 1, 12, 0, 0).ToUnix() + day * 86400.0;
    // Between two seasons the next one is taken instead, and it has to start less than three days
    // later.
    const auto present = pass->GetSeasonAtGivenTime(noon), season = present ? present : pass->GetNextSeason(noon);
    REQUIRE(season);
    CHECK(season->startTimestamp < noon + 3 * 86400);
    for (const std::string start : {"Cover_S", "Icon_Gold_Plane_S", "Icon_Gold_Avatar_Box_S"}) {
      NeedSprite(start + std::to_string(season->look));
    }
    NeedSprite(UIDataUtils::GetGoldenHelmetSeaonOpenBannerBG(season->look));
  }
  // Time 0 lies before the seasons, so this is the first of them. Its length in days stands for
  // the others below.
  const auto first = pass->GetNextSeason(0);
  const double days = (first->closeTimestamp - first->startTimestamp) / 86400;
  int free = 0;
  for (int week = 1; week <= GoldenHelmetCfgData::MaxWeekIndex; week++) {
    const auto tasks = pass->GetTaskListWithWeekIdx(week);
    CHECK(tasks.size() == 6);
    for (const auto& task : tasks) {
      // Type and extra make one number for the text keys: 203 and 901 give 203901.
      const int text = task->targetType * 1000 + task->targetExtra;
      CAPTURE(text);
      CHECK(IsCounted(task->targetType, task->targetExtra));
      NeedText(Format("TopGunMission_{0}", text));
      NeedText(Format("TopGunMissionDes_{0}", text));
      // Adds up the scores of tasks whose cond is 0. Further down, this sum alone has to reach the
      // highest level.
      if (task->cond == 0) free += task->score;
      // A task of week 3 opens when 14 days are gone, so in a season of 70 days it can ask for 56
      // days of logging in at most.
      if (task->targetType == static_cast<int>(DeedType::LogIn)) CHECK(task->targetAmount <= days - (week - 1) * 7);
    }
  }
  CHECK(pass->MaxLevel() == 50);
  CHECK(pass->GetLevel(free) == pass->MaxLevel());
  for (int level = 1; level <= pass->MaxLevel(); level++) {
    for (const int season : {1, 2}) {  // their best rewards take turns
      // The reward can depend on whether the player already owns something, so both answers are
      // tried, and each must lead to a real reward.
      for (const bool isOwned : {false, true}) {
        NeedRewards(pass->GetSeasonRwd(level, season, [=](const std::string&) { return isOwned; }));
      }
    }
    if (!pass->GetPlatinumRwd(level).empty()) NeedRewards(pass->GetPlatinumRwd(level));
  }
}

TEST_CASE_FIXTURE(GameTables, "deeds count for what asks for them") {
  World world;
  // The clock stands still, in milliseconds, at the same moment as the "tm" of the record below,
  // which makes that record today's.
  world.Now = [] { return 1'700'000'000'000; };
  Player& player = world.Find("first");
  world.Run(player, [&] { world.Begin(player); });
  const auto play = [&] {
    // Three battles with different numbers, so that each sum shows which of them went into it. The
    // practice battle has the largest ones, 9 kills and 900 seconds, and must leave no trace.
    CountBattle(player, {.Mode = GameMode::SCUFFLE, .Won = true, .Kills = 3, .Seconds = 100});
    CountBattle(player, {.Mode = GameMode::REALTIME_VER_2V2, .WithTeam = true, .Kills = 2, .Seconds = 50});
    CountBattle(player, {.Mode = GameMode::REALTIME_PRACTICE_1V1, .Won = true, .Kills = 9, .Seconds = 900});
    CountDeed(player, DeedType(507), 0, 30);  // a stretch, of which the longest counts
    CountDeed(player, DeedType(507), 0, 20);
    CountDeed(player, DeedType(501), 0, 2);
    CountDeed(player, DeedType(501), 0, 3);
  };
  // Without an extra, 203 adds up the kills 3 + 2 = 5; 901 and 904 take just the 2 of the team
  // battle, 903 the 3 of the other and 902 none. Times work alike: 257 gives 100 + 50 = 150, while
  // 207 and 205 see one battle each. Type 507 keeps the larger of 30 and 20, but 501 adds 2 + 3.
  const struct {
    int Type, Extra, Amount;
  } cases[] = {{201, 0, 2},   {202, 0, 1},   {203, 0, 5},  {203, 901, 2}, {203, 903, 3},
               {203, 904, 2}, {203, 902, 0}, {201, 5, 1},  {257, 0, 150}, {257, 101, 150},
               {207, 0, 100}, {205, 0, 50},  {208, 0, 50}, {507, 0, 30},  {501, 0, 5}};
  Dictionary slots;
  for (const auto& task : cases) {
    // Slots are named from "1" on in the order of the cases, and the loop that reads them back
    // counts in the same way.
    slots.Set(std::to_string(slots.Size() + 1), Dictionary{{"tt", task.Type}, {"te", task.Extra}, {"cur", 0}});
  }
  player.Keys.Set("DailyTask", Json::Write(Dictionary{{"tm", 1'700'000'000}, {"slots", slots}}));
  world.Run(player, play);
  const std::string record = player.Keys["DailyTask"].Text();
  const Value day = Json::Parse(record);
  int slot = 0;
  for (const auto& task : cases) {
    CAPTURE(task.Type);
    CAPTURE(task.Extra);
    // The default is -1, so a lost slot can't pass for the case that expects 0.
    CHECK(day["slots"][std::to_string(++slot)]["cur"].To(-1) == task.Amount);
  }
  // The first days' record keeps its amounts under type * 1000 + extra, and it counts the same
  // deeds as the daily tasks.
  const Value amounts = Json::Parse(player.Keys["NewbieRecord"].Text())["cache"];
  CHECK(amounts["203000"].To(0) == 5);
  CHECK(amounts["203901"].To(0) == 2);
  CHECK(amounts["507000"].To(0) == 30);

  // Deeds of a call that fails don't count.
  CHECK_THROWS(world.Run(player, [&] {
    play();
    throw 1;
  }));
  // An empty call that succeeds comes after the failed one; deeds left over from that one would be
  // written now and change the record.
  world.Run(player, [] {});
  CHECK(player.Keys["DailyTask"].Text() == record);

  // The first days' event is over.
  world.Now = [] { return 1'700'000'000'000 + 8 * 86'400'000LL; };
  world.Run(player, play);
  CHECK(Json::Parse(player.Keys["NewbieRecord"].Text())["cache"]["203000"].To(0) == 5);
}

// ---------------------------------------------------------------- festivals and the first week

/// What festivals count on that day when a player does everything.
static Value CountAll(DateTime noon) {
  World world;
  // noon is in the game's time, UTC+8, so 28800 seconds come off before it becomes milliseconds in
  // UTC.
  world.Now = [=] { return std::llround(noon.ToUnix() - 28800) * 1000; };
  Player& player = world.Find("first");
  world.Run(player, [&] { world.Begin(player); });
  world.Run(player, [&] {
    using enum DeedType;
    // The scuffle is won alone and the other two modes with a team, so that tasks for either kind
    // find a battle.
    for (const auto mode : {GameMode::SCUFFLE, GameMode::REALTIME_VER_1V1, GameMode::REALTIME_ACT_SC}) {
      CountBattle(player, {.Mode = mode, .Won = true, .WithTeam = mode != GameMode::SCUFFLE, .Kills = 1});
    }
    for (const auto deed :
         {CraftEquipment, UpgradeEquipment, AdvanceEquipment, UpgradeTechnology, DrawChest, GivePlane, GiveCoat}) {
      CountDeed(player, deed);
    }
    for (const auto money :
         {CostType::gold, CostType::diamond, CostType::powerShard, CostType::coinF, CostType::coinL, CostType::keyC}) {
      CountDeed(player, Spend, static_cast<int>(money));
    }
    CountDeed(player, Recharge, static_cast<int>(Currency::CNY));
  });
  return Json::Parse(player.Keys["OAProfile"].Text());
}

TEST_CASE_FIXTURE(Rounds, "all activities run on any day, with names and rewards") {
  using TarnGUI::ActivityInfo, TarnGUI::ActivityType;
  const auto needTexts = [&](const std::string& tag) {
    for (const char* start : {"ActTitle_", "ActTheme_", "ActDes_"}) NeedText(start + tag);
  };
  for (int day = 0; day < 366 * 20; day += 13) {
    const DateTime noon = DateTime(2024, 1, 1, 12, 0, 0).AddDays(day);
    // A missing activity ends the case, because the lines below use the running periods without
    // asking whether there are any.
    for (const ActivityType type : ActivityInfo::All()) REQUIRE(ActivityInfo::RunningId(type, noon) > 0);
    CHECK(Tables::Get<BulletinCfgData>()->GetAllActiveBulletin(noon).size() == 4);
    // Playing through a whole day in CountAll is costly, so it is done up to day 182, which makes
    // 15 samples; later dates are checked for running activities and notices alone.
    if (day > 13 * 2 * 7) continue;  // the festivals have all had their turn
    const Value counted = CountAll(noon);
    for (const TaskActivity& activity : TaskActivities()) {
      const auto period = activity.Periods().GetActivePeriod(noon);
      needTexts(period->tag);
      CHECK(period->taskList.size() >= 4);
      for (const auto& task : period->taskList) {
        const std::string& code = task->targetType;
        CAPTURE(code);
        NeedRewards(task->reward);
        // Payments are stored by currency, and CountAll pays in CNY, so the code CASH is looked up
        // under that key.
        CHECK(counted[activity.Key]["amt"][code == "CASH" ? "CNY" : code].To(0) > 0);
        // A code that already has a name of its own from LocalizeUtils needs no further text.
        if (code != "CASH" && LocalizeUtils::GetComSumName(code, 1).empty()) NeedText("ActTarget_" + code);
      }
    }
    const auto login = Tables::Get<FestivalLoginRwdCfgData>()->GetActiveFestival(noon);
    const auto share = Tables::Get<FestivalShareCfgData>()->GetActivePeriod(noon);
    const auto exchange = Tables::Get<FestivalExchangeCfgData>()->GetActivePeriod(noon);
    for (const std::string& tag : {login->tag, share->tag, exchange->tag}) needTexts(tag);
    for (const std::string& reward : login->rewardList) NeedRewards(reward);
    NeedRewards(share->reward);
    for (const auto& voucher : exchange->voucherList) {
      CHECK(!voucher->fromRes.empty());
      for (const auto& res : voucher->toRes) NeedRewards(res.ToString());
      // What a voucher takes has to be an item of the repository, whereas what it gives may be any
      // valid reward.
      for (const auto& res : voucher->fromRes) CHECK(Tables::Get<RepositoryCfgData>()->GetRepoCfgRes(res.ID));
    }
  }
}

TEST_CASE_FIXTURE(Rounds, "a player's first week has seven tasks a day") {
  const auto& week = Tables::Get<NewbieCarnivalCfgData>();
  for (int day = 1; day <= 7; day++) {
    const auto tasks = week->GetNewbieTaskList(day);
    CHECK(tasks.size() == 7);
    for (const auto& task : tasks) {
      NeedRewards(task->reward);
      // The thousands of combineId name the kind of task: 1001 and 1002 are both of kind 1.
      const auto kind = week->GetNewbieTaskMajorInfo(task->combineId / 1000);
      // Level and total flight time are accepted without a trial, as IsCounted looks for progress
      // in a daily task and these two are not among the deeds it performs.
      const bool isKnown = kind->targetType == static_cast<int>(DeedType::Level) ||
                           kind->targetType == static_cast<int>(DeedType::TotalFlightSeconds);
      // The inner parentheses are needed, because doctest takes a bare expression apart and
      // doesn't accept || in it.
      CHECK((isKnown || IsCounted(kind->targetType, kind->targetExtra)));
    }
  }
  // These boxes keep name and number apart, so they are joined to the form "gold:50" that
  // NeedRewards reads.
  for (const auto& box : week->GetNewbieSumList()) NeedRewards(box->reward + ":" + std::to_string(box->rewardnum));
  for (const auto& task : Tables::Get<MedalOfHonorCfgData>()->GetTaskList()) {
    NeedRewards(task->reward);
    NeedSprite("Gift_Aircraft_" + std::to_string(task->id));
  }
  for (const auto& task : Tables::Get<GrowFundCfgData>()->GetTaskList()) NeedRewards(task->reward);
  for (const auto& task : Tables::Get<TeamCarnivalCfgData>()->GetTaskList()) {
    NeedRewards(task->reward);
    // Team tasks have to be countable too; the battles in IsCounted are won with a team for such
    // cases.
    CHECK(IsCounted(task->targetType, task->targetExtra));
  }
}
