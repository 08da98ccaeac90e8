#include "activities/MedalOfHonorProfile.h"
#include "config/tasks/GrowUpCfgData.h"
#include "profiles/goods/LuckyChestProfile.h"
#include "profiles/goods/ResHelper.h"
#include "profiles/records/GrowUpProfile.h"
#include "server/player/ProfileMgr.h"
#include "tests/profiles/Account.h"

using Calls = std::vector<std::string>;
static int Gold() { return ResHelper::GetResAmount("gold"); }

TEST_CASE_FIXTURE(Account, "the rewards of milestones are taken once") {
  using enum GrowUpPointStatus;
  const auto milestones = ProfileMgr::Get<GrowUpProfile>();
  Tell("GrowUp", R"([0, -5, "x", "1"])");
  CHECK(milestones->GetGrowUpPointStatus(1) == Recieved);
  Tell("GrowUp", "[]");
  CHECK(milestones->GetGrowUpPointStatus(1) == Achieve);
  for (const int closed : {2, 9}) CHECK(milestones->GetGrowUpPointStatus(closed) == Lock);  // 2: there is none

  const int before = Gold();
  Failure = 503;
  milestones->ReceiveGrowUpPointReward(1);
  CHECK(milestones->GetGrowUpPointStatus(1) == Achieve);
  Failure = 0;
  for (const int level : {1, 1, 9}) milestones->ReceiveGrowUpPointReward(level);
  CHECK(Sent == Calls{"ReceiveGrowUpPointReward[1]", "ReceiveGrowUpPointReward[1]"});
  CHECK(Gold() == before + 500);
}

TEST_CASE_FIXTURE(Account, "the event for medals lasts from the midnight before the player came") {
  const auto medals = New<MedalOfHonorProfile>();
  medals->LoadProfile({{"reg", 1'699'974'000}, {"amt", Dictionary{{"2", -1}, {"odd", 5}}}});  // 23:00
  Tell("VSPoint", 60);
  CHECK(medals->GetTaskProgress(1) == 60);
  CHECK(medals->GetTaskProgress(2) == -1);
  CHECK(medals->HasAnyReward());
  Wait(1'699'974'000 + 6 * 86400 + 3600 - 1'700'000'000);
  CHECK_FALSE(medals->IsOutOfDate());
  Wait(1);
  CHECK(medals->IsOutOfDate());

  for (int i = 0; i < 2; i++) CHECK(medals->GetTaskProgress(1) == 60);
  Tell("VSPoint", 5);
  CHECK(medals->GetTaskProgress(1) == 60);
  const int before = Gold();
  for (const int task : {1, 2, 9}) medals->ReceiveMedalOfHonorReward(task);
  CHECK(Sent == Calls{"FreezeMedalOfHonor[]", "ReceiveMedalOfHonorReward[1]"});
  CHECK(Gold() == before + 7);

  medals->LoadProfile({});
  CHECK(medals->IsOutOfDate());
  CHECK_FALSE(medals->HasAnyReward());
  CHECK(Sent.size() == 2);
}

TEST_CASE_FIXTURE(Account, "a chest is free once a day, and the next draw costs less") {
  const auto chests = ProfileMgr::Get<LuckyChestProfile>();
  double wait;
  struct Case {
    int Wait;
    bool Free, Half;
    int Left, Price;
  };
  for (const Case& c : {
           Case{0, true, false, -1, 0},
           Case{0, false, true, 86400, 50},
           Case{400, false, false, 86000, 100},
           Case{86000, true, false, 0, 0},
           Case{0, false, true, 86400, 50},
       }) {
    Wait(c.Wait);
    CHECK(chests->IsFreeNow(1, wait) == c.Free);
    CHECK(wait == c.Left);
    CHECK(chests->IsHalfPriceNow(1) == c.Half);
    const int diamonds = ResHelper::GetResAmount("diamond"), keys = ResHelper::GetResAmount("keyC");
    ResHelper::SubResAmount("diamond", c.Price);
    chests->PurchaseLuckyChest(1);
    CHECK(ResHelper::GetResAmount("diamond") == diamonds - c.Price);
    CHECK(ResHelper::GetResAmount("keyC") == keys + 3);
  }

  // One that has become free while the player was asked costs nothing.
  const int diamonds = ResHelper::GetResAmount("diamond");
  Wait(86400);
  ResHelper::SubResAmount("diamond", 50);
  chests->PurchaseLuckyChest(1);
  CHECK(ResHelper::GetResAmount("diamond") == diamonds);

  // A draw that fails costs nothing, and does not count.
  Wait(86400);
  Failure = 503;
  for (const int id : {1, 99}) {
    ResHelper::SubResAmount("diamond", 50);
    chests->PurchaseLuckyChest(id);
  }
  CHECK(ResHelper::GetResAmount("diamond") == diamonds);
  CHECK(chests->IsFreeNow(1, wait));
  CHECK_FALSE(chests->IsFreeNow(2, wait));
  CHECK_FALSE(chests->IsHalfPriceNow(2));
}
