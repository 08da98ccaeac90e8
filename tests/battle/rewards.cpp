#include "battle/flow/rewards/BattleResultCalcSimulator.h"
#include "battle/flow/status/BattleStatus_Career.h"
#include "battle/flow/status/BattleStatus_LevelRace.h"
#include "battle/flow/status/BattleStatus_NavalBattle.h"
#include "battle/flow/status/BattleStatus_Online.h"
#include "battle/flow/status/BattleStatus_Survival.h"
#include "config/modes/GameMode.h"
#include "engine/asset/Json.h"
#include "tests/config/ConfigFolder.h"

namespace {

struct Tables : ConfigFolder {
  Tables()
      : ConfigFolder{
            {"configfile/aiPlaneBonus.json", R"({"11001": {"gold": 10, "exp": 3}, "13002": {"gold": 100, "exp": 4}})"},
            {"configfile/survivalModeData.json", R"([{"exp": 5, "gold": 101, "diamond": 1, "npc": "11001x1"},
                {"exp": 6, "gold": 200, "diamond": 2, "npc": "11001x1"},
                {"exp": 7, "gold": 300, "diamond": 4, "npc": "11001x1"}])"},
            {"configfile/careerTask.json",
             R"({"DUEL@1": {"stage": 1, "subtask": ["Victory:0", "TimeLimit:120", "KillNum:2"]}})"},
            {"configfile/careerDisplay.json", "{}"},
            {"configfile/careerStar.json", "{}"},
            {"configfile/careerReward.json",
             R"({"DUEL@1": {"crystal": "4,2,1", "gold": "100,50,20", "exp": "10,5,2"}})"},
            {"configfile/coModeData.json", "{}"},
            // No power crystals are drawn at level 1.
            {"configfile/expData.json", R"({"1": {"exp": 0, "p1": 1000}, "2": {"exp": 100, "p1": 1000, "p2": 100}})"},
            {"configfile/miscCfg.json", R"({"VipRwdGoldAdd": 0.5, "VipRwdExpAdd": 0.1, "VipDailyRwdGoldAdd": 0.5,
                "QuickMatchRwdAdd": 0.1})"},
            {"configfile/premiumData.json",
             R"({"1": {"type": "Exp", "affect": 1.5}, "2": {"type": "Gold", "affect": 2}})"},
            {"configfile/levelRaceData.json",
             R"({"B": {"open": 1, "level": [{"gold": 50, "diamond": 3, "planes": "1"}]}})"},
            {"configfile/levelRaceExtraBonus.json", R"([{"res": "gold", "rate": 0.5, "prob": 1}])"},
            {"configfile/sceneCode.json", "{}"},
            {"configfile/navalBattleUnitData.xml", "<r/>"},
            {"configfile/navalBattleRewardData.json", "{}"},
            {"configfile/medalEtcData.json",
             R"({"1": {"minMedal": 0, "rwd1v1": 1, "rwd2v2": 2, "rwd4v4": 4, "exp2v2": 3},
                "2": {"minMedal": 500, "rwd2v2": 20}})"},
            {"configfile/onlineGameRwdGold.json", R"({"-1": "rwd_2v2,rwd_BDB,coef_BDB,rwd_SC_2,rwd_SC_5,coef_SC",
                "1": "100,60,3,40,10,2"})"},
            {"configfile/onlineGameRwdExp.json", R"({"-1": "rwd_2v2,coef_SC", "1": "7,1"})"},
        } {}
};

/// The entries that a case names.
void Expect(const Dictionary& result, const char* expected) {
  CAPTURE(std::string(expected));
  const Value entries = Json::Parse(expected);
  REQUIRE(entries.Size() > 0);
  for (const auto& [key, value] : entries.Entries()) {
    CAPTURE(key.Text);
    CHECK(result.GetInt(key) == value.To(0));
  }
}

}  // namespace

TEST_CASE_FIXTURE(Tables, "boosts add shares of what the mode gave, and a day has its limit of gold") {
  BattleStatus_Survival status;
  status.wave = 2;
  status.npcPlaneList = {11001, 11001, 999};
  struct Case {
    PremiumSnapshot Premium;
    bool Vip;
    int GoldToday;
    const char* Result;
  };
  for (const Case& c : {
           Case{{}, false, 0, R"({"gold": 321, "exp": 17, "diamond": 2, "wave": 2, "#maxDailyGold": 1000})"},
           Case{
               {.exp = true, .gold = true}, true, 100, R"({"gold": 802, "exp": 26, "#originGold": 321, "#originExp": 17,
               "#premiumAddGold": 321, "#premiumAddExp": 8, "#vipAddGold": 160, "#vipAddExp": 1, "#maxDailyGold": 1500,
               "#rewardGoldThisDay": 100, "#truncateGold": 0})"},
           Case{{}, false, 900, R"({"gold": 100, "#truncateGold": 221})"},
           Case{{}, false, 1200, R"({"gold": 0, "#truncateGold": 321, "exp": 17})"},
       }) {
    // Diamonds are for waves that he has never cleared.
    const RewardedPlayer player{.IsVip = c.Vip, .GoldToday = c.GoldToday, .SurvivalMaxWave = 1};
    Expect(BattleResultCalcSimulator::CalcBattleResult(status, c.Premium, player), c.Result);
  }
}

TEST_CASE_FIXTURE(Tables, "a star counts behind the one before it, and its crystals come once") {
  struct Case {
    GameResult Result;
    int Time, Kills, OldStars;
    const char* Expected;
  };
  for (const Case& c : {
           Case{GameResult::Win, 120, 2, 1, R"({"newStar": 3, "oldStar": 1, "gold": 190, "exp": 23, "powerFragment": 0,
               "powerShard": 2, "powerCrystal": 1})"},
           Case{GameResult::Win, 121, 2, 0, R"({"newStar": 1, "gold": 120, "powerFragment": 4, "powerShard": 0})"},
           Case{GameResult::Lose, 10, 2, 0, R"({"newStar": 0, "gold": 20, "exp": 6, "powerFragment": 0})"},
       }) {
    BattleStatus_Career status;
    status.gameMode = GameMode::DUEL;
    status.missionID = 1;
    status.gameResult = c.Result;
    status.gameTime = c.Time;
    status.npcPlaneList.assign(c.Kills, 11001);
    const RewardedPlayer player{.Stars = [&](GameMode, int) { return c.OldStars; }};
    Expect(BattleResultCalcSimulator::CalcBattleResult(status, {}, player), c.Expected);
  }
}

TEST_CASE_FIXTURE(Tables, "races know neither boosts nor limits, and add to one of their rewards") {
  BattleStatus_LevelRace status;
  status.gameMode = GameMode::LEVEL_RACE;
  status.missionID = 1;
  status.npcPlaneList = {13002};
  const RewardedPlayer player{.IsVip = true, .GoldToday = 5000};
  status.gameResult = GameResult::Win;
  Expect(BattleResultCalcSimulator::CalcBattleResult(status, {.gold = true}, player),
         R"({"gold": 225, "exp": 4, "diamond": 3, "#originGold": 225, "#maxDailyGold": 0})");
  status.gameResult = GameResult::Lose;
  Expect(BattleResultCalcSimulator::CalcBattleResult(status, {.gold = true}, player), R"({"gold": 150, "diamond": 0})");
}

TEST_CASE_FIXTURE(Tables, "the same seed draws the same power crystals, and fewer the more there were today") {
  struct Case {
    int Seed, Today;
    const char* Expected;
  };
  for (const Case& c : {
           Case{1, 0, R"({"powerFragment": 8, "powerShard": 1, "powerCrystal": 0, "#crystalValue": 18})"},
           Case{2, 0, R"({"powerFragment": 10, "powerShard": 2, "powerCrystal": 1, "#crystalValue": 80})"},
           Case{2, 200, R"({"powerFragment": 0, "#crystalValue": 0})"},
           Case{5, 0, R"({"powerFragment": 0, "#crystalValue": 0})"},
       }) {
    Dictionary result;
    BattleResultCalcSimulator::CalcRewardPowerCrystal_WithSeed(result, GameMode::BOSS, 24,
                                                               {.Level = 2, .CrystalValueToday = c.Today}, c.Seed);
    Expect(result, c.Expected);
  }
}

TEST_CASE_FIXTURE(Tables, "an online battle pays each player by what the room's server tells of him") {
  struct Case {
    const char* Mode;
    const char* Me;      // his entries
    const char* Battle;  // he is blue
    const char* Result;
  };
  const RewardedPlayer player{.MedalChange = [](int win, float medal, float opponents) {
    CHECK(medal == 100);
    CHECK(opponents == 350);
    return win * 10;
  }};
  for (
      const Case& c : {
          // Two kills in the first area, one in the second. The rest is no kill, or somebody else's.
          Case{
              "REALTIME_VER_2V2", "", R"("Blue": 5, "Red": 3)",
              R"({"gold": 124, "exp": 13, "medal": 10, "#win": 1, "#killPlaneCnt": 3, "#teammateScore": 5, "#opponentScore": 3})"},
          Case{"REALTIME_VER_2V2", R"(, "pe": 1)", R"("Blue": 5, "Red": 3)", R"({"gold": 136, "#matchAddGold": 12})"},
          Case{"REALTIME_VER_2V2", R"(, "aa": 0)", R"("Blue": 5, "Red": 3)", R"({"gold": 24, "medal": 0, "#win": 0})"},
          Case{"REALTIME_VER_2V2", R"(, "aa": 0)", R"("Blue": 1, "Red": 3)",
               R"({"gold": 24, "medal": -10, "#win": -1})"},
          Case{"REALTIME_VER_3V3", "", R"("Blue": 5, "Red": 3)",
               R"({"gold": 0, "exp": 0, "medal": 10, "#killPlaneCnt": 3})"},
          Case{"REALTIME_VER_QuickMatch", "", R"("Blue": 5, "Red": 3)", R"({"gold": 0, "medal": 10, "#win": 1})"},
          Case{"REALTIME_PRACTICE_2V2", R"(, "aa": 0)", R"("Blue": 1)", R"({"gold": 0, "medal": 0, "#win": 1})"},
          Case{"REALTIME_ACT_BDB", "", R"("Blue": 2, "Red": 1)", R"({"gold": 67, "#win": 1})"},
          Case{"REALTIME_ACT_BDB", "", R"("Blue": 1, "Red": 1)", R"({"gold": 7, "#win": 0})"},
          Case{"REALTIME_ACT_SC", "", R"("7": 2)", R"({"gold": 45, "exp": 2, "#win": -1})"},
          Case{"REALTIME_ACT_SC", "", R"("7": 6)", R"({"gold": 15})"},
          Case{"REALTIME_ACT_SC", R"(, "aa": 0)", R"("7": 1)", R"({"gold": 5, "#win": -1})"},
          Case{"REALTIME_ACT_SC", R"(, "aa": 0, "_sc": -4)", R"("7": 6)", R"({"gold": 0, "exp": 0})"},
          Case{"REALTIME_FREE_FLIGHT", "", "", R"({"gold": 0, "#win": 0})"},
      }) {
    CAPTURE(c.Mode);
    const Value told = Json::Parse(std::string(R"({"gameMode": ")") + c.Mode + R"(", "battle": {)" + c.Battle +
                                   R"(}, "players": {"7": {"c": 2, "md": 100, "_sc": 2.5)" + c.Me + R"(},
            "8": {"c": 1, "md": 200, "ai": 1}, "9": {"c": 1, "md": 500}}, "random": 2147483647,
        "events": [{"e": 1, "p1": "7", "p2": 10}, {"e": 1, "p1": "7", "p2": 20}, {"e": 1, "p1": "7", "p2": 600},
                   {"e": 4, "p1": "7"}, {"e": 1, "p1": "8", "p2": 10}]})");
    const auto status = BattleStatus_Online::Read(told.Entries(), 7, 2);
    REQUIRE(status);
    CHECK(status->hasAnyOtherRealPlayer);
    CHECK(status->seed == std::numeric_limits<int>::min() + 1);
    Expect(BattleResultCalcSimulator::CalcBattleResult(*status, {}, player), c.Result);
    CHECK(!BattleStatus_Online::Read(told.Entries(), 5, 2));  // he was not there
  }
}
