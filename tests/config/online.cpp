/*
 * Loads small tables for online battles and checks which area, tier, reward or score comes out of
 * them. In the rewards and the scores, a row with the key -1 names the columns by which the other
 * rows are read. Values left out give a default, while a row that breaks the rules ends the
 * loading with a FormatError.
 */
#include "config/modes/GameMode.h"
#include "config/online/LeagueMatchCfgData.h"
#include "config/online/MedalEtcCfgData.h"
#include "config/online/OnlineGameRwdCfgData.h"
#include "config/online/ScoreCalculateCfgData.h"
#include "engine/type/Error.h"
#include "tests/config/ConfigFolder.h"

TEST_CASE("medal points divide the players into areas") {
  MedalEtcCfgData medals;
  CHECK(medals.GetArea(5000) == 1);
  CHECK(medals.GetMinMedal(1) == 999999);
  medals.LoadConfig(
      R"({"1": {"rwd1v1": 10}, "2": {"minMedal": 1000, "exp4v4": 7}, "4": {"minMedal": 2500, "rwd1v1": 40}})");
  // An area begins at its minMedal, so 1000 is already area 2 while 999 is still 1.
  const std::pair<int, int> areas[] = {{-5, 1}, {999, 1}, {1000, 2}, {10000, 4}};
  for (const auto& [medal, area] : areas) CHECK(medals.GetArea(medal) == area);
  // Areas below 1 take the first row and 99 the last, but the gap at 3 gives 0.
  const std::pair<int, int> gold[] = {{-5, 10}, {0, 10}, {3, 0}, {99, 40}};
  for (const auto& [area, amount] : gold) CHECK(medals.Get1v1KillGold(area) == amount);
  CHECK(medals.GetMinMedal(3) == 999999);
  CHECK(medals.Get4v4KillExp(2) == 7);
}

TEST_CASE("tiers of the league keep the order of the file") {
  const ConfigFolder content{{"configfile/leagueMatchData.json", R"({
      "leagueMatch": {"Top": {"person": 500, "leagueMatch": 50}, "Beginners": {"person": 5}},
      "leagueMatchDowngrade": {"a": {"fromDown": 3000, "fromTop": -1, "to": 2000}}})"}};
  LeagueMatchCfgData leagues;
  leagues.LoadConfig();
  // Sorting by name would put Beginners first.
  CHECK(leagues.GetList()[0].title == "Top");
  CHECK(leagues.GetList()[1].leagueMatchRwd == 0);
  CHECK(leagues.GetDownGradeList()[0].fromTop == -1);
}

TEST_CASE("rewards of online battles stand in named columns") {
  OnlineGameRwdGoldCfgData gold;
  gold.LoadConfig(R"({"-1": "rwd_1v1,coef_SC,rwd_1v1,rwd_TSC", "2": "5,6,7"})");
  // rwd_1v1 is named twice and the later column wins, 7 and not 5. rwd_TSC is the fourth column,
  // but the row has three values, so it gives 0.
  const std::tuple<int, const char*, int> cases[] = {
      {2, "rwd_1v1", 7}, {2, "coef_SC", 6}, {2, "rwd_TSC", 0}, {2, "rwd_2v2", 0}, {1, "coef_SC", 0}};
  for (const auto& [area, name, value] : cases) CHECK(gold.GetParamValue(area, name) == value);
  CHECK(gold.GetParamIdx("rwd_2v2") == -1);
  CHECK_THROWS_WITH_AS(OnlineGameRwdExpCfgData().LoadConfig(R"({"-1": "a", "2": ""})"),
                       "onlineGameRwdExp, row 2: \"\" is no whole number.", FormatError);
}

TEST_CASE("deeds score what the columns of their names say") {
  ScoreCalculateCfgData scores;
  scores.LoadConfig(R"({"-1": "Die,assist,KillPlane,AliveTime", "REALTIME_ACT_CFB": "-1.5,3,x", "BOSS": "4"})");
  CHECK(scores.ScoreCalculateData[GameMode::BOSS].Die == 4);
  // Just Die is filled: assist differs from Assist in case, x is no number, and AliveTime has no
  // fourth value. None of these is an error here.
  CHECK(scores.ScoreCalculateData[GameMode::REALTIME_ACT_CFB].ToString() ==
        "AliveTime : 0,TotalDamage : 0,Assist : 0,KillPlane : 0,Die : -1.5,KillBuild : 0,KillCannonBattery : 0,"
        "KillMisileBattery : 0,CaptureFlag : 0,ReturnFlag : 0,CompleteCaptureFlag : 0,");
  CHECK_THROWS_WITH_AS(ScoreCalculateCfgData().LoadConfig(R"({"BOSS": "1"})"),
                       "scoreCalculate, row -1: \"-1\" is missing.", FormatError);
  // More values than columns are refused, though fewer are not.
  for (const char* text : {R"({"-1": "Die", "BOSS": "1,2"})", R"({"-1": "Die", "BOSS": "1", "1": "1"})"}) {
    CHECK_THROWS_AS(ScoreCalculateCfgData().LoadConfig(text), FormatError);
  }
}
