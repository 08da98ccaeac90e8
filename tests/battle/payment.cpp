#include "battle/ai/AIPlaneBonusCfgData.h"
#include "config/CfgDataCollection.h"
#include "config/modes/SurvivalModeCfgData.h"
#include "engine/asset/Json.h"
#include "engine/text/DateTime.h"
#include "local/GameServer.h"
#include "server/calls/RPCCode.h"
#include "tests/config/GameTables.h"

TEST_CASE_FIXTURE(GameTables, "a race that is won over the end of a week counts for the week in which it began") {
  World world;
  const double monday = DateTime(2023, 11, 19, 16, 0, 0).ToUnix();  // where the player lives
  double now = monday - 60;
  world.Now = [&] { return std::llround(now * 1000); };
  Player& player = world.Find("somebody");
  Answer(world, player, "Login", List());
  const auto win = [&](int level) {
    const Dictionary report{
        {"gameMode", "LEVEL_RACE"}, {"missionID", level}, {"startTime", now},       {"finishTime", now + 90},
        {"gameTime", 80},           {"criCnt", 0},        {"npcPlaneList", List()}, {"totalDamage", 0},
        {"totalLostHp", 0},         {"#win", 1},          {"raceType", "B"},        {"score", 0},
        {"planes", List{101}}};
    now += 90;
    return Answer(world, player, "HandleOfflineGameResult", List{Json::Write(report)})["code"].To(1);
  };
  player.Keys.Set("TaskLevelRace", R"({"B": {"lev": 1}})");
  CHECK(win(2) == 0);
  CHECK(player.Keys["TaskLevelRace"].Text() == "{}");
  CHECK(win(2) == RPCCode::BattleResultCalcError);
  CHECK(win(1) == 0);
  CHECK(player.Keys["TaskLevelRace"].Text() == R"({"B":{"lev":1}})");
  CHECK(win(1) == RPCCode::BattleResultCalcError);  // each level pays once
}

TEST_CASE_FIXTURE(GameTables, "the game server pays each battle once, and only what can have happened") {
  World world;
  world.Now = [] { return 1'699'999'000'000; };
  world.Steady = [] { return 0; };
  Player& player = world.Find("somebody");
  Answer(world, player, "Login", List());
  world.Now = [] { return 1'700'000'000'000; };
  const Value good = Json::Parse(R"({"gameMode": "SURVIVAL", "missionID": 0, "startTime": 1699999900,
      "finishTime": 1699999990, "gameTime": 80, "criCnt": 2, "weapon": {"13": 2, "11": 5}, "premium": [2],
      "npcPlaneList": [11001, 11001, 11002], "totalDamage": 700, "totalLostHp": 50, "planes": [101], "terrain": "HD",
      "#win": 0, "wave": 1})");
  const auto post = [&](const std::string& report) {
    return Answer(world, player, "HandleOfflineGameResult", List{report})["code"].To(0);
  };

  const std::string before = Json::Write(player.Keys);
  struct Case {
    const char* Key;
    Value Wrong;
  };
  for (const Case& c : {
           Case{"gameMode", "REALTIME_VER_1V1"},
           Case{"gameMode", "NOTHING"},
           Case{"gameMode", "BOSS"},
           Case{"wave", -1},
           Case{"wave", 31},
           Case{"wave", nullptr},
           Case{"criCnt", -5},
           Case{"gameTime", 1e9},
           Case{"npcPlaneList", List{-1}},
           Case{"npcPlaneList", List(1001, 11001)},
           Case{"finishTime", 1699999800},
           Case{"startTime", 1700000900},
           Case{"wave", 30},  // takes longer
           Case{"weapon", Dictionary{{"13", -4}}},
       }) {
    CAPTURE(std::string(c.Key));
    const Value report = good.Clone();
    report.As<DictionaryRef>()->Set(c.Key, c.Wrong);
    CHECK(post(Json::Write(report)) == RPCCode::BattleResultCalcError);
  }
  for (const char* text : {"", "[]", "5"}) CHECK(post(text) == RPCCode::ArgumentDismatchCode);
  CHECK(Json::Write(player.Keys) == before);

  player.Keys.Set("MissileGr", R"({"11": 99, "13": 1})");
  player.Keys.Set("Premiums", R"({"2": "50@1699999880"})");  // ran out in the battle
  player.Keys.Set("Vip", 1'699'999'995);                     // ran out before the server has heard of it
  player.Keys.Set("GameEtc", R"({"daily": 1700014400})");    // has moved ahead, since the player has travelled west
  const int gold = player.Keys.GetInt("Gold");
  CHECK(post(Json::Write(good)) == RPCCode::SuccessCode);
  int origin = CfgDataCollection::Get<SurvivalModeCfgData>()->GetWaveData(1)->Gold;
  for (const int kill : {11001, 11001, 11002}) {
    origin += CfgDataCollection::Get<AIPlaneBonusCfgData>()->GetBonusGold(kill);
  }
  const int reward = origin + origin / 2 + origin / 2;
  CHECK(player.Keys.GetInt("Gold") == gold + reward);
  CHECK(player.Keys["MissileGr"].Text() == R"({"11":99,"13":0})");
  const Value counts = Json::Parse(player.Keys["GameEtc"].Text());
  CHECK(counts["SurvivalMaxWave"].To(0) == 1);
  CHECK(counts["SurvivalKill"].To(0) == 3);
  CHECK(counts["rwdGold"].To(0) == reward);
  CHECK(post(Json::Write(good)) == RPCCode::BattleResultCalcError);

  // Players who put a wrong clock right are paid again, once for each battle.
  const Value next = good.Clone();
  next.As<DictionaryRef>()->Set("startTime", 1699000000);
  next.As<DictionaryRef>()->Set("finishTime", 1699000090);
  world.Now = [] { return 1'699'000'100'000; };
  CHECK(post(Json::Write(next)) == RPCCode::SuccessCode);
  CHECK(post(Json::Write(next)) == RPCCode::BattleResultCalcError);
  // So is a player whose clock was put right while he flew: by days, or by a minute within two.
  for (const auto& [now, steady] : {std::pair(1'698'000'000'000, 0), {1'698'000'060'000, 120'000}}) {
    world.Now = [=] { return now; };
    world.Steady = [=] { return steady; };
    CHECK(post(Json::Write(good)) == RPCCode::SuccessCode);
    CHECK(post(Json::Write(good)) == RPCCode::BattleResultCalcError);
  }

  // Who says that he flew long ago gets neither the VIP of those days nor today's limit a second time.
  player.Keys.Set("Vip", 1'697'000'000);
  player.Keys.Set("GameEtc", R"({"daily": 1697999000, "rwdGold": 700})");
  next.As<DictionaryRef>()->Set("startTime", 1690000000);
  next.As<DictionaryRef>()->Set("finishTime", 1690000090);
  CHECK(post(Json::Write(next)) == RPCCode::SuccessCode);
  const Value today = Json::Parse(player.Keys["GameEtc"].Text());
  CHECK(today["rwdGold"].To(0) == 700 + origin);
  CHECK(today["daily"].To(0.0) == 1'697'999'000);
}

TEST_CASE_FIXTURE(GameTables,
                  "naval missions and levels are paid in their order, when planes of their class have flown") {
  World world;
  world.Now = [] { return 1'700'000'000'000; };
  Player& player = world.Find("somebody");
  Answer(world, player, "Login", List());
  int start = 1'699'999'000;
  player.Keys.Set("OwnerPlanes", "[101, 201]");
  const auto win = [&](int mission, int level, int plane = 101) {
    const Dictionary report{{"gameMode", "LABS_NAVAL_BATTLE"},
                            {"planes", List{101, 101, plane}},
                            {"missionID", mission},
                            {"startTime", start += 90},
                            {"finishTime", start + 90},
                            {"gameTime", 90},
                            {"criCnt", 0},
                            {"npcPlaneList", List()},
                            {"totalDamage", 700},
                            {"totalLostHp", 50},
                            {"#win", 1},
                            {"taskMask", 7},
                            {"mLev", level},
                            {"cbAtTask", List()},
                            {"mbAtTask", List{1, 2}}};
    return Answer(world, player, "HandleOfflineGameResult", List{Json::Write(report)})["code"].To(0) ==
           RPCCode::SuccessCode;
  };
  CHECK_FALSE(win(1, 2));
  CHECK_FALSE(win(2, 1));
  CHECK(win(1, 1));
  CHECK_FALSE(win(1, 2, 201));  // of class A
  CHECK_FALSE(win(1, 2, 102));  // isn't his
  CHECK(win(1, 2));
  CHECK(win(2, 1));
  CHECK_FALSE(win(2, 3));
  CHECK_FALSE(win(3, 9));
  // Ships' guns are no planes.
  const Value deeds = Json::Parse(player.Keys["NewbieRecord"].Text())["cache"];
  CHECK(deeds["202000"].To(0) == 3);
  CHECK(deeds["203000"].To(0) == 0);
}
