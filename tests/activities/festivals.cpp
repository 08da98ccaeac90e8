/*
 * Plays a client through the timed rewards of festivals and of a player's first days. Each case
 * takes its profile from ProfileMgr, moves the clock with Wait or hands over a record with Tell,
 * then claims and compares states, marks and gold. Many claims are made twice, since a repeat must
 * pay nothing. The order within a case matters: its steps build on the clock, gold and records
 * left by the steps before.
 */
#include "activities/BulletinProfile.h"
#include "activities/DailyPeriodRwdProfile.h"
#include "activities/FestivalExchangeProfile.h"
#include "activities/FestivalLoginRwdProfile.h"
#include "activities/GrowFundProfile.h"
#include "activities/ShareRwdProfile.h"
#include "activities/TeamCarnivalProfile.h"
#include "config/events/BulletinCfgData.h"
#include "config/modes/GameMode.h"
#include "config/tasks/RewardTaskState.h"
#include "local/Deeds.h"
#include "profiles/goods/RepositoryProfile.h"
#include "profiles/goods/ResHelper.h"
#include "server/calls/Client.h"
#include "server/player/ProfileMgr.h"
#include "server/player/UserProfile.h"
#include "tests/profiles/Account.h"
#include "ui/marks/MarkManager.h"

using enum Tarn::RewardTaskState;
using UIMark::MarkManager;
static int Gold() { return ResHelper::GetResAmount("gold"); }
static bool Waits(const char* activity) { return MarkManager::HasRewardToReceive(activity); }

/// It is 6:13 in the morning, on the second day of a festival.
TEST_CASE_FIXTURE(Account, "the hours with a gift are open once a day") {
  using enum DailyPeriodRwdState;
  const auto gifts = ProfileMgr::Get<DailyPeriodRwdProfile>();
  // Claims twice and returns the gold gained by both calls together, so a second payment would
  // show.
  const auto claim = [&] {
    const int before = Gold();
    for (int i = 0; i < 2; i++) gifts->ReceiveDailyPeriodRwd(1);
    return Gold() - before;
  };
  // The clock stands at 6:13:20, which is 22400 seconds into the day, so noon is 20800 seconds
  // away.
  const int toNoon = 12 * 3600 - (6 * 3600 + 13 * 60 + 20);
  Wait(toNoon - 1);
  CHECK(gifts->GetPeriodState(1) == TimeNotArrived);
  CHECK(claim() == 0);
  Wait(1);
  CHECK(gifts->GetPeriodState(1) == CanReceive);
  CHECK(Waits("DailyPeriod"));
  CHECK(claim() == 3);
  CHECK(gifts->GetPeriodState(1) == Received);
  CHECK_FALSE(Waits("DailyPeriod"));
  // From noon this leads to 14:00 on the next day. Yesterday's claim no longer counts, and this
  // last second of the period is still open; one second later it has passed.
  Wait(86400 + 7200);
  CHECK(gifts->GetPeriodState(1) == CanReceive);
  Wait(1);
  CHECK(gifts->GetPeriodState(1) == Passed);
  CHECK(claim() == 0);
  CHECK(gifts->GetPeriodState(9) == TimeNotArrived);
}

TEST_CASE_FIXTURE(Account, "each day of a festival on which the player comes has its reward") {
  const auto days = ProfileMgr::Get<FestivalLoginRwdProfile>();
  double wait = 0;
  Tell("OAProfile", R"({"FestivalLogin": {"id": 6, "tm": 1700000000, "day": 5}})");  // of the last festival
  CHECK(days->GetActiveRewardDayIdx(wait) == 1);
  CHECK(wait == 0);
  const int before = Gold();
  // Day 2 is refused both before and after day 1 is claimed, because it opens on the next day, and
  // the repeated day 1 adds nothing. That leaves 5 gold.
  for (const int day : {2, 1, 1, 2}) days->ReceiveFestivalLoginRwd(day);
  CHECK(Gold() == before + 5);
  CHECK(days->GetActiveRewardDayIdx(wait) == 2);
  CHECK(wait > 0);
  CHECK_FALSE(Waits("FestivalLogin"));
  Wait(static_cast<int>(wait));
  CHECK(Waits("FestivalLogin"));
  days->ReceiveFestivalLoginRwd(2);
  CHECK(Gold() == before + 11);
  Wait(86400);
  CHECK_FALSE(Waits("FestivalLogin"));  // there were only two
  Wait(2 * 86400);
  CHECK(days->GetActiveRewardDayIdx(wait) == -1);
}

TEST_CASE_FIXTURE(Account, "shares count for the day and for the festival") {
  const auto daily = ProfileMgr::Get<DailyShareProfile>();
  const auto festival = ProfileMgr::Get<FestivalShareProfile>();
  CHECK(daily->GetActivePeriodTaskState() == Unfinish);
  Client::Request("SharePlane");
  CHECK(daily->GetActivePeriodTaskState() == CanReceive);
  CHECK(festival->GetActivePeriodTaskState() == Unfinish);
  Client::Request("SharePlane");
  CHECK(festival->GetActivePeriodTaskState() == CanReceive);
  const int before = Gold();
  // Each round also sends the calls directly, past the profiles, so the answering side has to
  // refuse repeats by itself. The 108 gold is both rewards together, paid once.
  for (int i = 0; i < 2; i++) {
    daily->ReceiveActivePeriodReward();
    festival->ReceiveActivePeriodReward();
    Client::Request("ReceiveDailyShareRwd");  // whatever a client says
    Client::Request("ReceiveFestivalShareRwd");
  }
  CHECK(Gold() == before + 108);
  CHECK(daily->GetActivePeriodTaskState() == Received);
  Wait(86400);
  CHECK(daily->GetActivePeriodTaskState() == Unfinish);
  CHECK(daily->GetTodaySharedCount() == 0);
  CHECK(daily->GetTotalSharedCount() == 2);
}

TEST_CASE_FIXTURE(Account, "a voucher takes all that it asks for, and comes back when the call fails") {
  const auto vouchers = ProfileMgr::Get<FestivalExchangeProfile>();
  Tell("OAProfile", R"({"FesExc": {"id": 6, "et": {"1": 2}}})");
  // DB_2 alone isn't enough: the voucher asks for DB_3 too, so no call goes out.
  Tell("Repo", R"({"DB_2": 7})");
  vouchers->FestivalExchange(1);
  CHECK(Sent.empty());
  Tell("Repo", R"({"DB_2": 10, "DB_3": 9})");
  CHECK(Waits("FestivalExchange"));
  Failure = 503;
  vouchers->FestivalExchange(1);
  CHECK(vouchers->GetExchangeTimes(1) == 0);
  Failure = 0;
  const int before = Gold();
  // The third exchange does nothing. Two of them take 6 of the 10 DB_2 and leave 4, so the failed
  // call before has cost none.
  for (int i = 0; i < 3; i++) vouchers->FestivalExchange(1);
  CHECK(Gold() == before + 100);
  CHECK(vouchers->GetExchangeTimes(1) == 2);
  CHECK(ProfileMgr::Get<RepositoryProfile>()->GetAmount("DB_2") == 4);
  CHECK_FALSE(Waits("FestivalExchange"));
}

TEST_CASE_FIXTURE(Account, "a notice is news until it is read, and may go some time later") {
  const auto notices = ProfileMgr::Get<BulletinProfile>();
  const auto count = [&] { return notices->GetAllNeedDisplayBulletin().size(); };
  CHECK(count() == 2);
  CHECK(MarkManager::HasNewBullet());
  const int before = Gold();
  // Each id is reported through the profile and by a direct call, and id 1 comes up twice; the 9
  // gold must not grow with the repeats.
  for (const int id : {1, 1, 2, 3, 9}) {
    notices->CheckBulletin(id);
    Client::Request("CheckBulletin", {id});
  }
  CHECK(Gold() == before + 9);
  CHECK_FALSE(MarkManager::HasNewBullet());
  Wait(3400);
  CHECK(count() == 2);
  Wait(400);
  CHECK(count() == 1);
}

TEST_CASE_FIXTURE(Account, "new players are paid for victories in a group, and for levels once they have paid") {
  const auto carnival = ProfileMgr::Get<TeamCarnivalProfile>();
  const auto fund = ProfileMgr::Get<GrowFundProfile>();
  // One victory is won alone and one with a team. Progress is 1 after the first round, so the one
  // won alone doesn't count.
  const auto win = [&] {
    world.Run(player, [&] {
      CountBattle(player, {.Mode = GameMode::REALTIME_VER_2V2, .Won = true});
      CountBattle(player, {.Mode = GameMode::REALTIME_VER_2V2, .Won = true, .WithTeam = true});
    });
    // The battles are counted in the world directly; this request brings the client up to date
    // before its profiles are read.
    Client::Request("UpdateUserProfile");
  };
  win();
  CHECK(carnival->GetTaskProgress(1) == 1);
  win();
  CHECK(Waits("TeamCarnival"));
  const int before = Gold();
  for (int i = 0; i < 2; i++) {
    carnival->ReceiveTeamCarnivalReward(1);
    Client::Request("ReceiveTeamCarnivalReward", {1});
  }
  CHECK(Gold() == before + 2);
  CHECK_FALSE(Waits("TeamCarnival"));
  Wait(86400);
  CHECK(carnival->GetTaskProgress(1) == 0);

  fund->ReceiveReward(0);
  CHECK(Gold() == before + 2);
  world.Run(player, [&] {
    CountDeed(player, DeedType::Recharge, static_cast<int>(Currency::CNY), 30);
    CountDeed(player, DeedType::Recharge, static_cast<int>(Currency::USD), 5);
  });
  Client::Request("UpdateUserProfile");
  // Task 0 pays its 11 gold once, now that the player has paid money; the same claim brought
  // nothing before. Task 1 isn't reached yet.
  for (const int task : {0, 0, 1}) fund->ReceiveReward(task);
  CHECK(Gold() == before + 13);
  int level;
  CHECK(fund->GetTaskState(0, level) == Received);

  // A level that the player reaches after the end comes too late.
  Wait(7 * 86400);
  CHECK(carnival->IsOutOfDate());
  CHECK(fund->GetLevel() == 1);
  // The fund keeps level 1, which it had at the end, although the player now rises to level 2.
  Tell("Exp", 100);
  CHECK(UserProfile::Inst()->Level == 2);
  CHECK(fund->GetTaskState(1, level) == Unfinish);
}
