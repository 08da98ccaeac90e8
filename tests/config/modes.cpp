/*
 * Feeds small made-up tables to the classes behind the game modes and checks what they answer,
 * also before loading, for numbers out of range and for broken rows. A table comes as JSON text,
 * as a settings object or, where LoadConfig has no argument, from the files of a ConfigFolder that
 * must be there first. Answers that depend on the day need a TimeManager in a scene, which the
 * test sets to a chosen server time and destroys at its end.
 */
#include "config/modes/ACTModeOpenTimeCfgData.h"
#include "config/modes/BossModeCfgData.h"
#include "config/modes/CareerCfgData.h"
#include "config/modes/CareerRewardCfgData.h"
#include "config/modes/CoModeCfgData.h"
#include "config/modes/DuelModeCfgData.h"
#include "config/modes/GameMode.h"
#include "config/modes/GameModeHelper.h"
#include "config/modes/GameModeTimeCfgData.h"
#include "config/modes/ScuffleModeCfgData.h"
#include "config/modes/SurvivalModeCfgData.h"
#include "config/races/LevelRaceCfgData.h"
#include "config/races/LevelRaceDateLimitCfgData.h"
#include "config/races/LevelRaceDiffCfgData.h"
#include "config/races/LevelRaceExtraBonusCfgData.h"
#include "config/races/LevelRaceX2CfgData.h"
#include "core/time/TimeManager.h"
#include "engine/object/Clock.h"
#include "engine/object/Frame.h"
#include "engine/object/SceneObject.h"
#include "tests/Heard.h"
#include "tests/config/ConfigFolder.h"

using enum GameMode;

TEST_CASE("the career's missions stand in the order in which they are played") {
  const ConfigFolder content{{"configfile/careerTask.json", R"({
      "BOSS@1": {"stage": 2, "difficulty": 1, "needStar": 5, "subtask": ["Victory:0", "TimeLimit:300"]},
      "DUEL@3": {"stage": 1, "difficulty": 9, "subtask": []},
      "DUEL@1": {"stage": 1, "difficulty": 2, "subtask": ["KillNum:4"]}})"},
                             {"configfile/careerDisplay.json",
                              R"({"DUEL@1": {"dType": "time", "para": 180, "terrain": "HD", "missionIcon": "M"}})"},
                             {"configfile/careerStar.json", R"({"1": 0, "2": 3})"}};
  CareerCfgData career;
  career.LoadConfig();
  std::string order;
  // TaskIdx is the place in the sorted list, not the mission id: DUEL@3 becomes 2. The boss stands
  // first in the file and has the lowest difficulty, yet its stage 2 puts it last.
  for (const auto& task : career.TaskList) order += EnumName(task->MissionMode) + std::to_string(task->TaskIdx) + " ";
  CHECK(order == "DUEL1 DUEL2 BOSS3 ");
  CHECK(career.GetTaskListInStage(1).size() == 2);
  // The argument is a mission id. DUEL@1 and BOSS@1 share id 1, and the earlier in the list gives
  // the stage; no mission has id 2, hence the 0 below.
  CHECK(career.GetStage(1) == 1);  // the duel comes first
  CHECK(career.GetStage(2) == 0);
  CHECK(career.GetStageNeedStar(2) == 3);
  // An unknown stage asks for the largest int, which keeps it closed.
  CHECK(career.GetStageNeedStar(3) == 2147483647);
  CHECK(career.GetMaxStarWholeCareer() == 3);
  // Victory is passed over for the TimeLimit after it, and a mission with KillNum alone gives
  // None, the same as a mission that is not there.
  CHECK(career.GetMajorSubtaskType(BOSS, 1) == CareerSubtaskType::TimeLimit);
  CHECK(career.GetMajorSubtaskType(DUEL, 1) == CareerSubtaskType::None);
  CHECK(career.GetMajorSubtaskType(BOSS, 9) == CareerSubtaskType::None);
  CHECK(!career.GetDisplayItem(BOSS, 1));
  CHECK(career.GetDisplayItem(DUEL, 1)->ToString() ==
        "[CareerDisplayItem: mType=DUEL, missionID=1, dType=Time, para=180, terrain=HD, missionIcon=M]");
  CHECK(career.GetCareerTask(DUEL, 1)->ToString() ==
        "[CareerTask: stageID=1, missionMode=DUEL, missionID=1, needStar=0, difficulty=2, "
        "taskList=[\"[CareerSubtask: taskType=KillNum, taskArg=4]\"], taskIdx=1]");

  CareerRewardCfgData rewards;
  rewards.LoadConfig(R"({"DUEL@1": {"crystal": "1", "gold": "100,50", "exp": "7,8,9"}})");
  // Stars count from 1 along the list, so star 2 of "100,50" gives 50. Star 0, a star past the end
  // and a mission without a row all give 0.
  CHECK(rewards.GetRewardGold(DUEL, 1, 2) == 50);
  CHECK(rewards.GetRewardExp(DUEL, 1, 3) == 9);
  for (const int star : {0, 2}) CHECK(rewards.GetRewardCrystal(DUEL, 1, star) == 0);
  CHECK(rewards.GetRewardGold(BOSS, 1, 1) == 0);
}

TEST_CASE("waves and opponents of offline battles") {
  SurvivalModeCfgData survival;
  CHECK(!survival.GetWaveData(1));
  survival.LoadConfig(R"([{"exp": 10, "dist": 3000, "npc": "11001x2,20001"}, {"diamond": 1, "npc": "5"}])");
  // Once waves are loaded, numbers out of range go to the nearest end, -3 to wave 1 and 9 to wave
  // 2, instead of giving null.
  const std::pair<int, int> nearest[] = {{-3, 1}, {0, 1}, {1, 1}, {2, 2}, {9, 2}};
  for (const auto& [asked, wave] : nearest) CHECK(survival.GetWaveData(asked)->WaveID == wave);
  const auto& planes = survival.GetWaveData(1)->WaveItemList;
  CHECK(planes[0].Amount == 2);
  CHECK(planes[1].AiID == 20001);
  // A missing amount means one plane here, whereas a boss wave refuses "11001" without its "x2".
  CHECK(planes[1].Amount == 1);

  BossModeCfgData bosses;
  bosses.LoadConfig(R"({"3": {"wave": ["11001x2", "11002x1"], "boss": 11301}})");
  const auto boss = bosses.GetBossWaveData(3);
  CHECK(boss->BossAiID == 11301);
  CHECK(boss->GetNPCWaveItem(2)->AiID == 11002);
  // Boss waves are not drawn to the nearest one: a number past the end gives null, and so does a
  // mission without a row.
  CHECK(!boss->GetNPCWaveItem(3));
  CHECK(!bosses.GetBossWaveData(1));

  CoModeCfgData cannons;
  cannons.LoadConfig(R"({"1": {"wave": ["1x2", "3x4,5x6"], "exp": 50, "gold": 100}, "2": {"wave": []}})");
  CHECK(cannons.GetCOWaveData(1)->GetNpcList(2)[1].Amount == 6);
  CHECK(cannons.GetCOWaveData(2)->MaxWave() == 0);

  DuelModeCfgData duels;
  duels.LoadConfig(R"({"1": {"npcPlane": 101, "aiID": 20001, "gameTime": 180}})");
  CHECK(duels.GetDuelData(1)->NpcPlane == 101);
  ScuffleModeCfgData scuffles;
  scuffles.LoadConfig(R"({"1": {"aiID": 20001, "planes": "101,102"}})");
  CHECK(scuffles.GetScuffleData(1)->NpcCnt() == 2);
}

TEST_CASE("how long online battles last") {
  const struct {
    GameMode Mode;
    int Time, Overtime;
  } ownTimes[] = {{REALTIME_VER_1V1, 150, 60},
                  {REALTIME_VER_4V4, 300, 60},
                  {REALTIME_VER_5V5, 360, 60},
                  {REALTIME_ACT_MELEE, 300, 0},
                  {REALTIME_PRACTICE_1V1, 150, 60},
                  {REALTIME_FREE_FLIGHT, 300, 0},
                  {REALTIME_PRACTICE_2V2, 180, 60},
                  {DUEL, 0, 0},
                  {Demo_AI, 0, 0}};
  for (const auto& own : ownTimes) {
    CHECK(GameModeHelper::GetGameTime(own.Mode) == own.Time);
    CHECK(GameModeHelper::GetGameOverTime(own.Mode) == own.Overtime);
  }
  GameModeTimeCfgData times;
  times.LoadConfig(R"({"REALTIME_VER_1V1": "200,30,5", "REALTIME_VER_2V2": "100"})");
  CHECK(times.GetGameTime(REALTIME_VER_1V1) == 200);
  CHECK(times.GetGameOverTime(REALTIME_VER_1V1) == 30);
  // The row "100" names no overtime, so a built-in 60 is used; a mode without a row gets its
  // built-in time, 240 below.
  CHECK(times.GetGameOverTime(REALTIME_VER_2V2) == 60);
  CHECK(times.GetGameTime(REALTIME_VER_3V3) == 240);
}

TEST_CASE("event modes are open on their days") {
  ACTModeOpenTimeCfgData days;
  const auto scene = SceneObject::Create("clock");
  auto& time = scene->Add<Tarn::TimeManager>();
  time.UpdateTimezone(7200);
  // 29 February 2020 is a Saturday, but with 7200 seconds added 23:00 becomes 01:00 on Sunday, 1
  // March. The server's time is given in milliseconds.
  time.ResetServerTime(DateTime(2020, 2, 29, 23, 0, 0).ToUnix() * 1000);  // Sunday here
  for (const GameMode mode : {REALTIME_ACT_CFB, REALTIME_ACT_BDB, REALTIME_ACT_TSC}) CHECK(days.IsModeOpen(mode));
  for (const GameMode mode : {REALTIME_ACT_MELEE, REALTIME_ACT_SC}) CHECK(!days.IsModeOpen(mode));
  for (int i = 0; i < 2; i++) days.AddTime(REALTIME_ACT_SC, 0);
  CHECK(days.GetModeWeek(REALTIME_ACT_SC) == std::vector<int>{2, 4, 6, 0});
  days.AddTime(DUEL, 0);
  // AddTime does not make a mode known: DUEL is refused until the settings loaded below list it.
  CHECK_THROWS_AS(days.IsModeOpen(DUEL), ArgumentError);

  const auto settings = New<ACTModeOpenTimeData>();
  settings->Data = {{DUEL, {0}}};
  days.LoadConfig(settings);
  CHECK(days.IsModeOpen(DUEL));
  CHECK_THROWS_AS(days.LoadConfig(SceneObject::Create("no settings")), InvalidCast);
  // The table finds the clock without being handed it, so the clock must not outlive the test and
  // set the time for another one.
  DestroyNow(scene);
}

TEST_CASE("levels of the races") {
  LevelRaceCfgData race;
  race.LoadConfig(R"({"B": {"open": 1, "level": [{"gold": 5, "planes": "13101"}, {"planes": "13101,13102"}]},
                      "A": {"open": 2, "level": []}, "S": {"open": true, "level": []}})");
  CHECK(race.GetMaxLevel(LevelRaceType::B) == 2);
  CHECK(race.GetMaxLevel(LevelRaceType::X) == 0);
  CHECK(race.GetLevelRaceData(LevelRaceType::B, 2)->PlaneList == std::vector<int>{13101, 13102});
  CHECK(!race.GetLevelRaceData(LevelRaceType::B, 3));
  CHECK(race.IsOpen(LevelRaceType::B));
  // Of these rows just the one with the number 1 is open: 2 and true leave a race closed, as does
  // a missing row.
  for (const LevelRaceType closed : {LevelRaceType::A, LevelRaceType::S, LevelRaceType::X}) CHECK(!race.IsOpen(closed));
  CHECK(race.GetMatchCategory(LevelRaceType::X) == PlaneCategory::X);
  CHECK(race.GetMatchCategory(LevelRaceType::Length) == PlaneCategory::None);

  LevelRaceX2CfgData doubled;
  doubled.LoadConfig(R"({"A": {"open": 1, "level": [{"scoreProb": 0.5, "diamond": 3, "powerCrystal": 4}]}})");
  CHECK(doubled.GetLevelRaceX2Data(LevelRaceType::A)->isOpen);
  CHECK(doubled.GetMaxLevel(LevelRaceType::B) == 0);
  std::vector<CostType> kinds;
  std::vector<int> gains;
  doubled.CalcBonus(kinds, gains, {}, LevelRaceType::A, 1);
  CHECK(kinds.front() == CostType::diamond);
  CHECK(gains == std::vector{3, 0, 0, 0, 4});
  const Heard heard;
  doubled.CalcBonus(kinds, gains, {}, LevelRaceType::A, 2);
  // The call replaces what the last one left: a level that is not there gives five zeros and a
  // message, which Heard catches because it was made before.
  CHECK(gains == std::vector<int>(5));
  CHECK(heard.Texts == std::vector<std::string>{"level 关卡不存在 : 2"});
}

TEST_CASE("what the level races draw") {
  LevelRaceDiffCfgData diffs;
  CHECK(diffs.GetDiffWithSeed(5)->Attr.empty());
  diffs.LoadConfig(R"([{"armor": 0}, {"armor": 0.1}, {"armor": 0.2}])");
  // The seed's size without its sign picks the row by remainder: 4 and -4 leave 1 with three rows,
  // which is 0.1. The smallest int has no positive counterpart in int; its size 2147483648 leaves
  // 2, the last row.
  const std::pair<int, float> seeds[] = {{0, 0}, {4, .1f}, {-4, .1f}, {std::numeric_limits<int>::min(), .2f}};
  for (const auto& [seed, armor] : seeds) {
    CHECK(diffs.GetDiffWithSeed(seed)->GetAttrValueOrDefault(ParameterType::armor) == armor);
  }

  LevelRaceExtraBonusCfgData bonuses;
  CHECK(!bonuses.GetRandomExtraBonus(0));
  bonuses.LoadConfig(R"([{"res": "gold", "prob": 25}, {"res": "exp", "prob": 75}])");
  // The probabilities add up to 100, so gold reaches up to and including 0.25 and exp takes the
  // rest; a value above 1 also falls to the last row.
  const std::pair<float, const char*> draws[] = {{0, "gold"}, {.25f, "gold"}, {.5f, "exp"}, {1.5f, "exp"}};
  for (const auto& [value, res] : draws) CHECK(bonuses.GetRandomExtraBonus(value)->res == res);
}

TEST_CASE("the race that comes next is shown") {
  const ConfigFolder content{{"configfile/levelRaceDateLimit.json", R"({
      "open": {"days": 0, "hours": 30, "minutes": 0}, "close": {"days": 2, "hours": 0, "minutes": 0},
      "openX2": {"days": 4, "hours": 0, "minutes": 0}, "closeX2": {"days": 5, "hours": 0, "minutes": 0}})"}};
  const auto scene = SceneObject::Create("clock");
  auto& time = scene->Add<Tarn::TimeManager>();
  LevelRaceDateLimitCfgData limits;
  limits.LoadConfig();
  CHECK(limits.OpenOffsetSeconds == 108000);
  // The plain race is open from day 1.25 to 2, the X2 race from 4 to 5. A race is shown before and
  // while it is open, and after its close the other one is: day 3 gives X2, and day 6 already the
  // plain race of next week.
  const std::pair<double, GameMode> days[] = {
      {0, LEVEL_RACE}, {1.5, LEVEL_RACE}, {3, LEVEL_RACE_X2}, {4.5, LEVEL_RACE_X2}, {6, LEVEL_RACE}};
  for (const auto& [day, mode] : days) {
    time.ResetServerTime(DateTime(2020, 2, 23, 16, 0, 0).AddDays(day).ToUnix() * 1000);  // Monday in the game's zone
    CHECK(limits.GetCurrentCareLevelRaceMode() == mode);
  }
  // The clock stood at day 6, so it goes on to day 10, which is day 3 of the next week.
  Frame::Step(4 * 86400);  // into the next week, without a word from the server
  CHECK(limits.GetCurrentCareLevelRaceMode() == LEVEL_RACE_X2);

  const double byPlayer = limits.SecondsOfWeek();
  limits.LoadConfig(R"({"zone": {"days": 0, "hours": 9, "minutes": 30}})");  // the races' own clock
  // 9:30 instead of the 8 hours ahead of UTC used so far is 1.5 hours, or 5400 seconds, more.
  CHECK(limits.SecondsOfWeek() == byPlayer + 5400);
  DestroyNow(scene);
}

TEST_CASE("a wrong row ends the reading, and is named") {
  // Where a row is to blame, the message names the table, the row and the reason. Rows of a list
  // count from 1: the empty first row of levelRaceDiff is accepted before the second fails. The
  // key 100 is the number of REALTIME_VER_1V1, so that mode comes twice.
  const struct {
    Ref<TextCfgData> Table;
    const char *Text, *Message;
  } cases[] = {
      {New<CareerRewardCfgData>(), R"({"DUEL@1": {"crystal": "1", "gold": ""}})",
       "careerReward, row DUEL@1: \"\" is no whole number."},
      {New<BossModeCfgData>(), R"({"1": {"wave": ["11001"]}})",
       "bossModeData, row 1: \"11001\" is no part of a wave like \"11001x2\"."},
      {New<CoModeCfgData>(), R"({"2": {"wave": "1x2"}})", "coModeData, row 2: \"wave\" is no list."},
      {New<ScuffleModeCfgData>(), R"({"7": {"aiID": 1}})", "scuffleModeData, row 7: \"planes\" is missing."},
      {New<SurvivalModeCfgData>(), "{}", "survivalModeData is missing, or no JSON list."},
      {New<GameModeTimeCfgData>(), R"({"REALTIME_VER_1V1": "1,2", "100": "3,4"})",
       "gameModeTime, row 100: The mode comes twice."},
      {New<LevelRaceCfgData>(), R"({"Q": {}})", "levelRaceData, row Q: \"Q\" is no LevelRaceType."},
      {New<LevelRaceDateLimitCfgData>(), R"({"open": {"days": 1}})",
       "levelRaceDateLimit, row open: \"hours\" is missing."},
      {New<LevelRaceDiffCfgData>(), R"([{}, {"armor": "x"}])", "levelRaceDiff, row 2: \"x\" is no number."},
  };
  for (const auto& broken : cases)
    CHECK_THROWS_WITH_AS(broken.Table->LoadConfig(broken.Text), broken.Message, FormatError);

  const ConfigFolder content{{"configfile/careerTask.json", R"({"DUEL@1": {"subtask": ["Victory"]}})"}};
  CHECK_THROWS_WITH_AS(CareerCfgData().LoadConfig(),
                       "careerTask, row DUEL@1: \"Victory\" is no condition like \"KillNum:4\".", FormatError);
}
