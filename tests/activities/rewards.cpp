/*
 * Loads small tables for levels, boosts, the season pass, achievements, milestones and VIP offers,
 * and checks what the config classes make of gaps, wrong rows and values out of range. Some tables
 * drop a wrong row and report it, which a Heard object collects; others throw a FormatError. Heard
 * has to exist before LoadConfig runs, or the messages would be missed. Lookups are then tried at
 * and beyond the ends of the tables.
 */
#include "config/economy/ExpCfgData.h"
#include "config/economy/PremiumCfgData.h"
#include "config/economy/VipCfgData.h"
#include "config/events/GoldenHelmetCfgData.h"
#include "config/tasks/AchievementCfgData.h"
#include "config/tasks/GrowUpCfgData.h"
#include "engine/text/DateTime.h"
#include "engine/type/Error.h"
#include "tests/Heard.h"
#include "tests/config/ConfigFolder.h"

TEST_CASE("experience raises the player's level") {
  ExpCfgData levels;
  // An empty table still answers: level 1 with full progress, and the largest int as an experience
  // that nobody reaches.
  CHECK(levels.GetLevel(500) == 1);
  CHECK(levels.CalcLevelProgress(0) == 1);
  CHECK(levels.GetMinExp(1) == 2147483647);
  const Heard heard;
  levels.LoadConfig(R"({"1": {"p1": 10}, "2": {"exp": 100}, "3": 7, "4": {"exp": 300, "p1": 40, "p2": 5}})");
  CHECK(heard.Texts.size() == 1);  // the wrong level is left out
  CHECK(heard.Texts[0].starts_with("expData, row 3: "));
  // Level 1 runs from 0 to 100, so 99 gives a progress of .99. Level 3 was left out, so 299 is
  // still level 2, with no next row to measure against and a progress of 0. The last level has a
  // progress of 1.
  const struct {
    int Exp, Level;
    float Progress;
  } cases[] = {{-5, 1, 0}, {99, 1, .99f}, {100, 2, 0}, {299, 2, 0}, {300, 4, 1}, {5000, 4, 1}};
  for (const auto& player : cases) {
    CHECK(levels.GetLevel(player.Exp) == player.Level);
    CHECK(levels.CalcLevelProgress(player.Exp) == doctest::Approx(player.Progress).epsilon(1e-6));
  }
  CHECK(levels.GetLevelUpNeedExp(1) == 100);
  CHECK(levels.GetLevelUpNeedExp(4) == 2147483647);
  // Levels beyond the ends use the nearest row, so 0 gets the 10 of level 1 and 9 the 40 of level
  // 4. The gap at 3 gives 0.
  const std::pair<int, int> gold[] = {{0, 10}, {3, 0}, {9, 40}};
  for (const auto& [level, amount] : gold) CHECK(levels.GetDailyGold(level) == amount);
  CHECK(levels.GetDailyESE(4) == 5);
}

TEST_CASE("boosts of an unknown type are left out") {
  PremiumCfgData boosts;
  const Heard heard;
  // The type "2" is the number of Gold written as text and is accepted. "Luck" and the row that is
  // a bare 1 cause one message each.
  boosts.LoadConfig(R"({"3": {"type": "Gold", "affect": 1.5}, "4": {"type": "Luck"}, "5": {"type": "2"}, "6": 1})");
  CHECK(heard.Texts.size() == 2);
  CHECK(boosts.PremiumList.size() == 2);
  CHECK(boosts.GetPremium(PremiumType::Gold)->ToString() == "[Premium: Id=3, Type=Gold, Affect=1.5]");
  CHECK(boosts.GetPremiumType(5) == PremiumType::Gold);
  CHECK(boosts.GetPremiumType(4) == PremiumType::None);
}

TEST_CASE("the season pass") {
  const ConfigFolder content{
      {"configfile/goldenHelmetRwd.json",
       R"({"1": {"r1": "gold:5"}, "2": {"sc": 100}, "3": {"sc": 250, "r2": "TZ_10101:1"}})"},
      {"configfile/goldenHelmetMisc.json", R"({"diamondPerLev": 30, "ticket": [
           {"id": 2, "pri": 980, "lev": 2}, {"id": 3, "pri": 980, "lev": 2, "each": 100}],
       "season": [{"id": 5, "s": "2020-02-01", "d": 100}, {"id": 6, "s": "2020-02-01", "d": 200}]})"},
      {"configfile/goldenHelmetTask.json", R"({"9": {"tm": 604800}, "3": {"tm": 604799}, "1": {}, "4": {"tm": -1}})"}};
  GoldenHelmetCfgData pass;
  pass.LoadConfig();
  CHECK(pass.GetLevel(99) == 1);
  // Level 2 begins at 100 and level 3 at 250, so 175 lies halfway: 75 of 150.
  CHECK(pass.CalcLevelProgress(175) == .5f);
  // Levels outside the table use its nearest end: 0 reads level 1 and 99 reads level 3.
  CHECK(pass.GetPlatinumRwd(0) == "gold:5");
  CHECK(pass.GetGoldenRwd(99) == "TZ_10101:1");
  CHECK(pass.DiamondPerLev == 30);
  CHECK(pass.GetTicket(2)->scale == 1);
  CHECK(!pass.GetTicket(1));
  // With one level left: a server whose table has no price for each takes the whole one.
  CHECK(pass.GetTicketAt(2, 2)->price == 980);
  // The ticket gives two levels, but at level 2 of 3 just one is left. The other is taken off at
  // its price for each: 980 - 100 = 880.
  CHECK(pass.GetTicketAt(3, 2)->price == 880);
  CHECK(!pass.GetTicketAt(3, 3));

  const double start = DateTime(2020, 1, 31, 16, 0, 0).ToUnix();  // midnight at UTC+8
  const double week = 604800;
  // A season begins just after its start, and a week includes its last second. Both seasons start
  // together, so the first wins until its 100 days are over. Week 13 is capped at 10, and 10 is
  // also the answer when no season runs.
  const struct {
    double After;
    int Season, Week;
  } times[] = {{0, 0, 10},         {1, 5, 1},          {week, 5, 1},        {week + 1, 5, 2},
               {13 * week, 5, 10}, {15 * week, 6, 10}, {200 * 86400, 0, 10}};
  for (const auto& time : times) {
    const auto season = pass.GetSeasonAtGivenTime(start + time.After);
    CHECK((season ? season->id : 0) == time.Season);
    CHECK(pass.GetWeekIdxAtGivenTime(start + time.After) == time.Week);
  }
  // "tm" is the offset from the start in seconds: 604799 falls into week 1 and 604800 into week 2.
  // A missing one counts as 0, and a negative one belongs to no week.
  const std::pair<int, std::vector<int>> weeks[] = {{0, {}}, {1, {1, 3}}, {2, {9}}, {3, {}}};
  for (const auto& [number, ids] : weeks) {
    std::vector<int> tasks;
    for (const auto& task : pass.GetTaskListWithWeekIdx(number)) tasks.push_back(task->id);
    CHECK(tasks == ids);
  }
}

TEST_CASE("a season has to begin on a day") {
  const ConfigFolder content{{"configfile/goldenHelmetRwd.json", "{}"},
                             {"configfile/goldenHelmetMisc.json", R"({"season": [{"s": "soon"}]})"}};
  CHECK_THROWS_AS(GoldenHelmetCfgData().LoadConfig(), FormatError);
}

TEST_CASE("achievements are ladders by tag") {
  AchievementCfgData achievements;
  achievements.LoadConfig(R"({"12": {"tag": "Exp"}, "3": {"tag": "Start", "rwd": 5}, "11": {"tag": "Exp"},
                              "4": {"tag": "Start"}})");
  CHECK(achievements.GetAllAchievementTag() == std::vector<std::string>{"Exp", "Start"});
  // Rungs are sorted by id, although the table names 12 before 11.
  CHECK(achievements.GetAchievementList("Exp")[0]->id == 11);
  CHECK(achievements.GetAchievementList("Tech").empty());
  CHECK(achievements.GetAchievement(3)->reward == 5);
  // An unknown id such as 99 counts as the last of its ladder.
  const std::pair<int, bool> last[] = {{11, false}, {12, true}, {3, false}, {4, true}, {99, true}};
  for (const auto& [id, isLast] : last) CHECK(achievements.IsLastAchievementWithSameTag(id) == isLast);
  CHECK_THROWS_WITH_AS(AchievementCfgData().LoadConfig(R"({"a": {}})"),
                       "achievementData, row a: \"a\" is no whole number.", FormatError);
}

TEST_CASE("milestones and VIP offers") {
  const ConfigFolder content{
      {"configfile/growUp.json", R"({"9": {"rwd": "gold:5", "func": "1001,1002"}, "3": {"func": ""}, "5": 1})"},
      {"configfile/vipData.json", R"({"vipData": {"1": {"p": "diamond:300", "t": "30"}, "2": {"t": 7}}})"}};
  GrowUpCfgData milestones;
  milestones.LoadConfig();
  // The row that is a bare 1 still counts as a milestone. The points are sorted by level, so 3
  // comes first.
  CHECK(milestones.GetListNum() == 3);
  CHECK(milestones.GetAllGrowUpPoints()[0]->ToString() == "[GrowUpPoint: level=3, func=null, reward=]");
  CHECK(milestones.GetGrowUpPoint(9)->ToString() == "[GrowUpPoint: level=9, func=[1001,1002], reward=gold:5]");
  CHECK(!milestones.GetGrowUpPoint(4));

  VipCfgData offers;
  const Heard heard;
  offers.LoadConfig();
  CHECK(heard.Trace == "vipData, vipData, row 2");
  // "t" is in days, and may be written as text. Offer 2 has no price and is left out.
  CHECK(offers.GetVipCfgInfo(1)->sustain == 30 * 86400);
  CHECK(offers.GetVipCfgInfo(1)->price.CostType == "diamond");
  CHECK(!offers.ValidateId(2));
}
