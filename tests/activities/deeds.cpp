#include "local/Deeds.h"

#include "activities/DailySignRwdProfile.h"
#include "activities/DailyTaskProfile.h"
#include "activities/GoldenHelmetProfile.h"
#include "activities/ScoreBoxProfile.h"
#include "engine/asset/Json.h"
#include "engine/text/Text.h"
#include "profiles/goods/ResHelper.h"
#include "profiles/planes/WeaponProfile.h"
#include "server/calls/Client.h"
#include "server/player/ProfileMgr.h"
#include "tests/config/GameTables.h"
#include "tests/profiles/Account.h"

using Calls = std::vector<std::string>;
static int Gold() { return ResHelper::GetResAmount("gold"); }

TEST_CASE_FIXTURE(Account, "a day has its tasks, which deeds fulfil, and boxes for their score") {
  const auto task = [] { return ProfileMgr::DailyTaskProfile()->GetDailyTaskRecordDetail(1)->GetTaskState(); };
  const auto claim = [] {
    for (int i = 0; i < 2; i++) ProfileMgr::DailyTaskProfile()->ReceiveDailyTaskReward(1);
    for (int i = 0; i < 2; i++) ProfileMgr::ScoreBoxProfile()->ReceiveScoreBoxReward(1);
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
  const double left = ProfileMgr::DailyTaskProfile()->TimeToNextRefresh();
  Wait(static_cast<int>(left) - 1);
  CHECK(task() == DailyTaskState::Timing);
  Wait(1);
  CHECK(task() == DailyTaskState::ToBeDone);
  CHECK(ProfileMgr::ScoreBoxProfile()->Score == 0);
  CHECK(ProfileMgr::DailyTaskProfile()->TimeToNextRefresh() == 86400);
}

TEST_CASE_FIXTURE(Account, "a player signs in day by day, and then begins the next scheme") {
  const auto day = [] {
    bool canReceive;
    const int current = ProfileMgr::DailySignRwdProfile()->GetCurrentDayIdx(canReceive);
    return std::to_string(current) + (canReceive ? " waits" : " taken");
  };
  const auto claim = [](int number) { ProfileMgr::DailySignRwdProfile()->ReceiveDailySignRwd(number); };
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
  Tell("OwnerPlanes", "[101, 201]");
  claim(2);
  CHECK(ResHelper::GetResAmount("coinL") == 4);
  ProfileMgr::DailySignRwdProfile()->TryRefreshRefreshDailySignRwd();
  CHECK(day() == "2 taken");
  Wait(86400);
  ProfileMgr::DailySignRwdProfile()->TryRefreshRefreshDailySignRwd();
  CHECK(day() == "1 waits");
  claim(1);
  CHECK(Gold() == before + 12);
}

TEST_CASE_FIXTURE(GameTables, "deeds count for what asks for them") {
  World world;
  world.Now = [] { return 1'700'000'000'000; };
  Player& player = world.Find("first");
  world.Run(player, [&] { world.Begin(player); });
  const auto play = [&] {
    CountBattle(player, {.Mode = GameMode::SCUFFLE, .Won = true, .Kills = 3, .Seconds = 100});
    CountBattle(player, {.Mode = GameMode::REALTIME_VER_2V2, .WithTeam = true, .Kills = 2, .Seconds = 50});
    CountBattle(player, {.Mode = GameMode::REALTIME_PRACTICE_1V1, .Won = true, .Kills = 9, .Seconds = 900});
    CountDeed(player, DeedType(507), 0, 30);  // a stretch, of which the longest counts
    CountDeed(player, DeedType(507), 0, 20);
    CountDeed(player, DeedType(501), 0, 2);
    CountDeed(player, DeedType(501), 0, 3);
  };
  const struct {
    int Type, Extra, Amount;
  } cases[] = {{201, 0, 2},   {202, 0, 1},   {203, 0, 5},  {203, 901, 2}, {203, 903, 3},
               {203, 904, 2}, {203, 902, 0}, {201, 5, 1},  {257, 0, 150}, {257, 101, 150},
               {207, 0, 100}, {205, 0, 50},  {208, 0, 50}, {507, 0, 30},  {501, 0, 5}};
  Dictionary slots;
  for (const auto& task : cases) {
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
    CHECK(day["slots"][std::to_string(++slot)]["cur"].To(-1) == task.Amount);
  }
  const Value amounts = Json::Parse(player.Keys["NewbieRecord"].Text())["cache"];
  CHECK(amounts["203000"].To(0) == 5);
  CHECK(amounts["203901"].To(0) == 2);
  CHECK(amounts["507000"].To(0) == 30);

  // What comes of a call that fails has not been done.
  CHECK_THROWS(world.Run(player, [&] {
    play();
    throw 1;
  }));
  world.Run(player, [] {});
  CHECK(player.Keys["DailyTask"].Text() == record);
}

TEST_CASE_FIXTURE(Account, "a season has one record, also when its number comes again") {
  const auto pass = ProfileMgr::GoldenHelmetProfile();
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
}

TEST_CASE_FIXTURE(Account, "medals that are lost again were still enough for their achievement") {
  const auto claim = [&] {
    Client::Request("ReceiveAchievmentReward", {3});
    return Json::Parse(player.Keys["Achievements"].Text())["3"].To(0) == 2;
  };
  player.Keys.Set("VSPoint", 50);
  world.Run(player, [&] { CountBattle(player, {.Mode = GameMode::REALTIME_VER_1V1}); });
  player.Keys.Set("VSPoint", 0);
  CHECK(claim());
  player.Keys.Set("Achievements", "{}");
  CHECK_FALSE(claim());
}
