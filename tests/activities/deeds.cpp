#include "local/Deeds.h"

#include "activities/DailySignRwdProfile.h"
#include "activities/DailyTaskProfile.h"
#include "activities/GoldenHelmetProfile.h"
#include "activities/GoldenHelmetRankProfile.h"
#include "activities/ScoreBoxProfile.h"
#include "config/modes/GameMode.h"
#include "core/time/TimeManager.h"
#include "engine/asset/Json.h"
#include "engine/object/Promise.h"
#include "engine/text/Text.h"
#include "engine/type/Type.h"
#include "profiles/goods/ResHelper.h"
#include "profiles/planes/WeaponProfile.h"
#include "server/calls/Client.h"
#include "server/player/ProfileMgr.h"
#include "server/player/UserProfile.h"
#include "tests/profiles/Account.h"

using Calls = std::vector<std::string>;
static int Gold() { return ResHelper::GetResAmount("gold"); }

TEST_CASE_FIXTURE(Account, "a day has its tasks, which deeds fulfil, and boxes for their score") {
  const auto first = [] { return ProfileMgr::Get<DailyTaskProfile>()->GetDailyTaskRecordDetail(1); };
  const auto task = [&] { return first()->GetTaskState(); };
  const auto claim = [&] {
    for (int i = 0; i < 2; i++) ProfileMgr::Get<DailyTaskProfile>()->ReceiveDailyTaskReward(1, first()->id);
    for (int i = 0; i < 2; i++) ProfileMgr::Get<ScoreBoxProfile>()->ReceiveScoreBoxReward(1);
  };
  claim();
  CHECK(Sent.empty());
  Client::Request("PurchaseWeapon", {13, 1, 0});
  CHECK(task() == DailyTaskState::WaitReceive);
  Sent.clear();
  const int before = Gold();
  claim();
  CHECK(Gold() == before + 70);
  CHECK(Sent == Calls{"ReceiveDailyTaskReward[1]", "ReceiveScoreBox[1]"});
  // Whatever a client says, nothing is paid twice.
  Client::Request("ReceiveDailyTaskReward", {1});
  Client::Request("ReceiveScoreBox", {1});
  CHECK(Gold() == before + 70);

  CHECK(task() == DailyTaskState::Timing);
  const double left = ProfileMgr::Get<DailyTaskProfile>()->TimeToNextRefresh();
  Wait(static_cast<int>(left) - 1);
  CHECK(task() == DailyTaskState::Timing);
  Wait(1);
  CHECK(task() == DailyTaskState::ToBeDone);
  CHECK(ProfileMgr::Get<ScoreBoxProfile>()->Score == 0);
  CHECK(ProfileMgr::Get<DailyTaskProfile>()->TimeToNextRefresh() == 86400);
}

TEST_CASE_FIXTURE(Account, "a player signs in day by day, and then begins the next scheme") {
  const auto day = [] {
    bool canReceive;
    const int current = ProfileMgr::Get<DailySignRwdProfile>()->GetCurrentDayIdx(canReceive);
    return std::to_string(current) + (canReceive ? " waits" : " taken");
  };
  const auto claim = [](int number) { ProfileMgr::Get<DailySignRwdProfile>()->ReceiveDailySignRwd(number); };
  CHECK(day() == "1 waits");
  Failure = 503;
  claim(1);
  CHECK(day() == "1 waits");
  Failure = 0;
  const int before = Gold();
  for (int i = 0; i < 2; i++) claim(1);
  CHECK(day() == "1 taken");
  CHECK(Gold() == before + 5);

  Wait(3 * 86400);  // days that he misses don't count
  CHECK(day() == "2 waits");
  Tell("OwnerPlanes", "[101, 304]");
  claim(2);
  CHECK(ResHelper::GetResAmount("coinL") == 6);
  ProfileMgr::Get<DailySignRwdProfile>()->TryRefreshRefreshDailySignRwd();
  CHECK(day() == "2 taken");
  Wait(86400);
  ProfileMgr::Get<DailySignRwdProfile>()->TryRefreshRefreshDailySignRwd();
  CHECK(day() == "1 waits");
  claim(1);
  CHECK(Gold() == before + 12);
}

TEST_CASE_FIXTURE(Account, "who travels has the hours of the place, and no day twice") {
  const auto clock = Tarn::TimeManager::Inst();
  const auto travel = [&](int zone) {
    player.Zone = zone * 3600;
    Client::Request("UpdateUserProfile");
    return clock->ClientTrustyNowTime().ToString("dd HH");
  };
  const auto claims = [&] {
    bool canReceive;
    const int day = ProfileMgr::Get<DailySignRwdProfile>()->GetCurrentDayIdx(canReceive);
    const auto call = Client::Request("ReceiveDailySignRwd", {day + !canReceive});  // whatever the client says
    CHECK(canReceive == call.Result().Success());
    return canReceive;
  };
  CHECK(travel(13) == "15 11");
  const double tasks = ProfileMgr::Get<DailyTaskProfile>()->TimeToNextRefresh();
  CHECK(claims());
  CHECK(travel(-3) == "14 19");
  CHECK_FALSE(claims());
  CHECK(ProfileMgr::Get<DailyTaskProfile>()->TimeToNextRefresh() == tasks + 16 * 3600);
  Wait(5 * 3600);  // into the rest of the day that the player has had already
  CHECK_FALSE(claims());
  CHECK(travel(13) == "15 16");
  CHECK_FALSE(claims());
  Wait(8 * 3600);
  CHECK(claims());
}

TEST_CASE_FIXTURE(Account, "a season has one record, also when its number comes again") {
  const auto pass = ProfileMgr::Get<GoldenHelmetProfile>();
  CHECK(pass->GetSeasonId() == 7);
  Tell("GoldenHelmet", R"({"id": 7, "sc": 100, "task": {"1": 5, "2": 3}})");
  const int before = Gold();
  for (int i = 0; i < 2; i++) pass->ReceivePlatinumReward(2);
  pass->ReceiveGoldenReward(1);  // without a ticket
  CHECK(Gold() == before + 5);
  CHECK_FALSE(pass->IsReceivedGoldenReward(1));
  for (const int task : {1, 1, 2}) pass->ReceiveGoldenHelmetTaskScore(task);
  CHECK(pass->GetTaskTargetAmount(1) == -1);
  CHECK(pass->GetTaskTargetAmount(2) == 3);  // only with a ticket

  Failure = 503;
  pass->ReceiveAllLevelReward();
  CHECK_FALSE(pass->IsReceivedPlatinumReward(1));
  Failure = 0;
  pass->ReceiveAllLevelReward();
  CHECK(Gold() == before + 10);
  CHECK(pass->IsReceivedPlatinumReward(1));

  Tell("GoldenHelmet", R"({"id": 7, "start": 5, "sc": 900})");
  CHECK(pass->GetCurrentScore() == 0);

  // Another player still has his record of an earlier season: he has not come since then.
  Player& other = world.Find("other");
  world.Run(other, [&] { world.Begin(other); });
  other.Keys.Set("GoldenHelmet", R"({"id": 7, "start": 5, "sc": 900})");
  for (Player* const mate : {&player, &other}) mate->Keys.Set("TeamId", 99999);
  other.Keys.Set("UserAlias", "<size=99>Big</size>");
  const auto ranking = ProfileMgr::Get<GoldenHelmetRankProfile>();
  ranking->RequestGetTeammates();
  REQUIRE(ranking->GetTeamates().size() == 2);
  for (const auto& mate : ranking->GetTeamates()) {
    CHECK(mate->HelmetLevel == 1);
    if (mate->id != UserProfile::Inst()->id) CHECK(mate->UserAlias == "Big");
  }
}

TEST_CASE_FIXTURE(Account, "friends with the same score stand as the server tells them apart") {
  const auto& methods = NeedType("AsyncJsonRPC").Methods;
  Replace(*std::ranges::find(methods, "JsonRPCParam", &Method::Parameters), [](void*, std::span<Value>, Value& result) {
    const Value reply = Json::Parse(R"({"code": 0, "#friends": [
        {"id": 4, "#rkSc": 5.25}, {"id": 3, "#rkSc": 5.2}, {"id": 9, "#rkSc": 5.4}]})");
    result = ToValue(Future<JsonRPCResult>(JsonRPCResult(reply.Entries())));
    return true;
  });
  const auto ranking = ProfileMgr::Get<GoldenHelmetRankProfile>();
  ranking->RequestGetFriends();
  std::vector<int> ids;
  for (const auto& mate : ranking->GetFriends()) ids.push_back(mate->id);
  CHECK(ids == std::vector{9, 3, 4});
}

TEST_CASE_FIXTURE(Account, "rewards of a new season are given also where the record keeps the old number") {
  const auto pass = ProfileMgr::Get<GoldenHelmetProfile>();
  pass->LoadProfile(R"({"id": 6, "sc": 100})");
  pass->TryRefreshSeason();
  pass->LoadProfile(R"({"id": 6, "sc": 101})");
  Sent.clear();
  pass->ReceivePlatinumReward(2);
  CHECK(Sent == std::vector<std::string>{"ReceiveGoldenHelmetPlatinumReward[2]"});
}

TEST_CASE_FIXTURE(Account, "who gives up at once has fought no battle") {
  const auto count = [&](const FoughtBattle& battle) {
    player.Keys.Set("DailyTask", Json::Write(Dictionary{{"tm", world.Seconds()},
                                                        {"slots", Dictionary{{"1", Dictionary{{"tt", 201}}}}}}));
    world.Run(player, [&] { CountBattle(player, battle); });
    return Json::Parse(player.Keys["DailyTask"].Text())["slots"]["1"]["cur"].To(-1);
  };
  CHECK(count({.Mode = GameMode::BOSS, .Seconds = 8}) == 0);
  CHECK(count({.Mode = GameMode::BOSS, .Seconds = 30}) == 1);
  CHECK(count({.Mode = GameMode::BOSS, .Won = true, .Seconds = 8}) == 1);
}

TEST_CASE_FIXTURE(Account,
                  "medals that are lost again were still enough for their achievement, and for a newcomer's planes") {
  const auto claim = [&] {
    Client::Request("ReceiveAchievmentReward", {3});
    return Json::Parse(player.Keys["Achievements"].Text())["3"].To(0) == 2;
  };
  player.Keys.Set("VSPoint", 50);
  world.Run(player, [&] { CountBattle(player, {.Mode = GameMode::REALTIME_VER_1V1, .Seconds = 60}); });
  player.Keys.Set("VSPoint", 0);
  CHECK(claim());
  const int before = player.Keys.GetInt("Gold");
  for (int i = 0; i < 2; i++) Client::Request("ReceiveMedalOfHonorReward", {1});
  CHECK(player.Keys.GetInt("Gold") == before + 7);
  player.Keys.Set("Achievements", "{}");
  CHECK_FALSE(claim());
}
