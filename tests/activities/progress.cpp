/*
 * Checks how profiles turn stored progress into task states, and how they claim rewards. The cases
 * set a record or a value with Tell, read the state from the profile, claim, and compare the gold
 * or diamonds and the list of calls in Sent. That list shows which claims a profile turns down by
 * itself. Time matters throughout: records lose their worth with the day or the period, and
 * first-days progress is frozen at the end.
 */
#include "activities/DailyTaskProfile.h"
#include "activities/MedalOfHonorProfile.h"
#include "activities/NewbieRecordProfile.h"
#include "activities/OARewardTaskProfile.h"
#include "activities/ScoreBoxProfile.h"
#include "activities/SeasonProfile.h"
#include "config/tasks/RewardTaskState.h"
#include "core/content/GameConfig.h"
#include "engine/text/DateTime.h"
#include "engine/text/Text.h"
#include "profiles/goods/ResHelper.h"
#include "server/player/ProfileMgr.h"
#include "tests/profiles/Account.h"

using enum Tarn::RewardTaskState;
using Calls = std::vector<std::string>;
static int Gold() { return ResHelper::GetResAmount("gold"); }

TEST_CASE_FIXTURE(Account, "tasks of an activity begin anew each day, or with its next period") {
  const auto daily = ProfileMgr::Get<DailyFestivalFightRwdProfile>();
  struct Case {
    const char* Record;
    Tarn::RewardTaskState First, Second;
  };
  for (const Case& c : {
           // Three VW are enough for the first task but not for the second, nine are enough for
           // both, and "rcv" 1 marks the first as taken. The time 1699970000 is 21:53 on the
           // evening before at UTC+8, though still the same date in UTC. The id 6 is not that of
           // the running period.
           Case{R"("id": 7, "tm": 1700000000, "amt": {"VW": 3, "odd": "x"})", CanReceive, Unfinish},
           Case{R"("id": 7, "tm": 1700000000, "amt": {"VW": 9}, "rcv": 1)", Received, CanReceive},
           Case{R"("id": 7, "tm": 1699970000, "amt": {"VW": 9}, "rcv": 1)", Unfinish, Unfinish},  // yesterday
           Case{R"("id": 6, "tm": 1700000000, "amt": {"VW": 9})", Unfinish, Unfinish},
       }) {
    CAPTURE(std::string(c.Record));
    // Format turns doubled braces into single ones, so {{{0}}} puts one pair of braces around the
    // record.
    Tell("OAProfile", Format(R"({{"DailyFFRwd": {{{0}}}}})", c.Record));
    CHECK(daily->GetActivePeriodTaskState(0) == c.First);
    CHECK(daily->GetActivePeriodTaskState(1) == c.Second);
    CHECK(daily->GetActivePeriodTaskState(2) == Unfinish);
  }

  Tell("OAProfile", R"({"DailyFFRwd": {"id": 7, "tm": 1700000000, "amt": {"VW": 3}}, "MoH": {"reg": 1700000000}})");
  CHECK_FALSE(ProfileMgr::Get<MedalOfHonorProfile>()->IsOutOfDate());
  const int before = Gold();
  // Four claims lead to one call, which names period 7 and task 0. The repeat, the unfinished task
  // 1 and the index 9 are turned down before anything is sent.
  for (const int task : {0, 0, 1, 9}) daily->ReceiveActivePeriodReward(task);
  CHECK(Gold() == before + 5);
  CHECK(Sent == std::vector<std::string>{"ReceiveDailyFFRwd[7,0]"});
  Tell("OAProfile", "{}");
  CHECK(daily->GetActivePeriodTaskState(0) == Unfinish);
}

TEST_CASE_FIXTURE(Account, "what is damaged in the record of a day costs no other tasks and boxes") {
  Tell("DailyTask",
       R"({"tm": 1700000000, "slots": {"odd": {"id": 31}, "1": 5, "2": {"id": 31, "cur": "5"}, "3": {"id": 99}}})");
  const auto daily = ProfileMgr::Get<DailyTaskProfile>();
  // Slot 2 is the sound one, and its "5" is read as a number. REQUIRE ends the case if the slot is
  // empty, because the next line follows the pointer.
  REQUIRE(daily->GetDailyTaskRecordDetail(2));
  CHECK(daily->GetDailyTaskRecordDetail(2)->GetTaskState() == DailyTaskState::WaitReceive);
  for (const int empty : {1, 3}) CHECK_FALSE(daily->GetDailyTaskRecordDetail(empty));

  Tell("ScoreBox", R"({"sc": 40, "box": {"odd": {}, "1": {"rcv": 1}, "99": {}}})");
  const auto& boxes = ProfileMgr::Get<ScoreBoxProfile>()->GetAllScoreBox();
  REQUIRE(boxes.size() == 1);
  CHECK(boxes[0].recieve == 1);
}

TEST_CASE_FIXTURE(Account, "real money counts in the currency of the player's servers") {
  using enum GameFramework::ServerRegion;
  Tell("OAProfile", R"({"SumRecharge": {"id": 7, "amt": {"CNY": 30, "USD": 4}}})");
  const auto usual = GameFramework::GameConfig::Region();
  // The record holds both currencies and the region decides which is compared: 30 CNY reach the
  // target, 4 USD don't.
  for (const auto& [region, state] : {std::pair(China, CanReceive), {Global, Unfinish}}) {
    GameFramework::GameConfig::Region() = region;
    CHECK(ProfileMgr::Get<SumRechargeRwdProfile>()->GetActivePeriodTaskState(0) == state);
  }
  GameFramework::GameConfig::Region() = usual;
}

TEST_CASE_FIXTURE(Account, "the first days open their tasks one by one") {
  const auto newbie = ProfileMgr::Get<NewbieRecordProfile>();
  CHECK(newbie->GetDaysAfterRegister() == 0);
  CHECK_FALSE(newbie->HasAnyReward());
  Tell("VSPoint", 20);
  CHECK(newbie->HasAnyReward());
  const int before = Gold();
  for (int i = 0; i < 2; i++) newbie->ReceiveNewbieTaskReward(1001);
  CHECK(Gold() == before + 1);
  // A task that has been claimed reports -1 in place of its progress.
  CHECK(newbie->GetTaskProgress(1001) == -1);
  CHECK_FALSE(newbie->HasAnyReward());  // the next one is for tomorrow
  newbie->ReceiveNewbieTaskReward(1002);
  CHECK(Gold() == before + 1);
  Wait(86400);
  CHECK(newbie->HasAnyReward());

  // One claimed task is enough for the first box but not for the second.
  CHECK(newbie->GetSumRwdTaskState(1) == CanReceive);
  CHECK(newbie->GetSumRwdTaskState(2) == Unfinish);
  CHECK(newbie->HasAnyBox());
  newbie->ReceiveNewbieSumTaskReward(1, "gold:50");
  CHECK(newbie->GetSumRwdTaskState(1) == Received);
  CHECK_FALSE(newbie->HasAnyBox());
  CHECK(Gold() == before + 51);

  // After the end only what the server had noted by then counts.
  Sent.clear();
  // The player is now eight days past registration. One FreezeNewbieRecord goes out, however often
  // the profile is read, and the progress stays at 20 even when VSPoint falls to 0. Sent was
  // cleared so that the earlier claims don't stand beside that call.
  Wait(7 * 86400);
  CHECK(newbie->IsOutOfDate());
  CHECK(newbie->GetTaskProgress(1002) == 20);
  Tell("VSPoint", 0);
  CHECK(newbie->GetTaskProgress(1002) == 20);
  CHECK(Sent == Calls{"FreezeNewbieRecord[]"});
}

TEST_CASE_FIXTURE(Account, "a season ends, and leaves diamonds") {
  const auto season = ProfileMgr::Get<SeasonProfile>();
  CHECK(season->SeasonLeftTime() > 0);
  CHECK(season->SeasonLeftTime() <= 17 * 86400);
  // These times are at UTC+8, so 10:00 becomes 2:00 in UTC. Neither the empty settings nor the
  // unreadable ones, which throw, may change them.
  season->LoadSeasonTime(
      {{"SeasonTime", Dictionary{{"startAt", "2023-11-06 10:00:00"}, {"endAt", "2023-11-20 10:00:00"}}}});
  season->LoadSeasonTime({});
  CHECK_THROWS(season->LoadSeasonTime({{"SeasonTime", Dictionary{{"startAt", "soon"}, {"endAt", "later"}}}}));
  CHECK(season->StartAtUnixTime == DateTime(2023, 11, 6, 2, 0, 0).ToUnix());
  // That is 5 days and 13600 seconds, or 445600 seconds.
  CHECK(season->SeasonLeftTime() == DateTime(2023, 11, 20, 2, 0, 0).ToUnix() - 1'700'000'000);
  CHECK(season->LastSeasonStartAt == "2023-10-23 10:00:00");

  Tell("TeamSeasonReward", 50);
  const int before = ResHelper::GetResAmount("diamond");
  season->ReceiveSeasonReward();
  Failure = 503;
  season->ReceiveTeamSeasonReward();
  CHECK(season->HasTeamSeasonReward());
  Failure = 0;
  for (int i = 0; i < 2; i++) season->ReceiveTeamSeasonReward();
  // Four attempts to claim have led to two calls, and the diamonds came once. The failed call left
  // the reward in place, so it could be claimed again.
  CHECK(Sent.size() == 2);
  CHECK(ResHelper::GetResAmount("diamond") == before + 50);
}
