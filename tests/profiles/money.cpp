/*
 * Checks what goods cost in diamonds and when a price that was taken comes back. SubResAmount
 * takes the price on the client at once, a purchase call follows, and a failed answer undoes the
 * taking. Failure sets how calls are answered. While Waiting holds a value, answers are kept in it
 * until a case runs them, so that the player can change in between.
 */
#include "config/weapons/WeaponType.h"
#include "core/Identifys.h"
#include "core/events/Messenger.h"
#include "engine/object/Frame.h"
#include "local/GameServer.h"
#include "local/Goods.h"
#include "profiles/goods/RepositoryProfile.h"
#include "profiles/goods/ResHelper.h"
#include "profiles/planes/WeaponProfile.h"
#include "server/calls/Client.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/ProfileMgr.h"
#include "server/player/ProfileUtils.h"
#include "server/player/UserProfile.h"
#include "tests/profiles/Account.h"

// Prices round up to whole diamonds: 120 gold cost 1 and 121 cost 2. A negative amount costs 0,
// while -1 stands for goods that diamonds cannot buy, so it must not be taken for a price.
TEST_CASE_FIXTURE(Account, "money and items have a price in diamonds") {
  for (const auto& [id, amount, diamonds] : {
           std::tuple("gold", 120, 1),
           {"gold", 121, 2},
           {"gold", -5, 0},
           {"powerFragment", 11, 2},
           {"powerShard", 7, 7},
           {"powerCrystal", 3, 15},
           {"keyC", 2, 20},
           {"diamond", 3, 3},
           {"GMK_1", 7, 50},
           {"coinF", 1, -1},
           {"Free", 1, -1},
           {"Unknown", 1, -1},
       }) {
    CAPTURE(std::string(id));
    CHECK(ResHelper::CalcBuyResNeedDiamond(id, amount) == diamonds);
  }
  CHECK(ResHelper::CalDiamondForMissingSpec(CostType::powerCrystal, 1) == 5);
  CHECK(ResHelper::CalDiamondForMissingSpec(CostType::keyC, 1) == -1);
}

TEST_CASE_FIXTURE(Account, "what the player lacks can be paid in diamonds") {
  Tell("CreditDiamond", 930);
  Tell("Repo", R"({"GMK_1": 3})");
  int updates = 0;
  Messenger::AddListener("MoneyUpdate", [&] { updates++; });
  const auto user = UserProfile::Inst();
  struct Case {
    std::string Id;
    int Held, Price;
    bool Enough, WithDiamonds;
    int Left, Diamonds;  // afterwards; there were 70
  };
  for (const Case& c : {
           // Lacking 40 gold takes 1 of the 70 diamonds, and 120 * 71 gold would need 71.
           // SubResAmount does not refuse that and goes down to -1, so IsResEnough has to be asked
           // first. darkCrystal has no diamond price, so its shortage costs nothing and the
           // balance stops at 0. Two missing GMK_1 cost 50, as much as seven do above.
           Case{"gold", 60, 60, true, true, 0, 70},
           Case{"gold", 60, 100, false, true, 0, 69},
           Case{"gold", 0, 120 * 71, false, false, 0, -1},
           Case{"gold", 60, -5, false, false, 60, 70},
           Case{"darkCrystal", 1, 2, false, false, 0, 70},
           Case{"diamond", 70, 20, true, true, 50, 50},
           Case{"diamond", 70, 71, false, false, -1, -1},
           Case{"GMK_1", 3, 2, true, true, 1, 70},
           Case{"GMK_1", 3, 5, false, true, 0, 20},
       }) {
    CAPTURE(c.Id);
    CAPTURE(c.Price);
    // Diamonds are the total less the credit of 930, so this puts 70 back before each row.
    user->TotalDiamond = 1000;
    if (c.Id != "diamond") ResHelper::AddResAmount(c.Id, c.Held - ResHelper::GetResAmount(c.Id));
    updates = 0;
    CHECK(ResHelper::IsResEnough(c.Id, c.Price, false) == c.Enough);
    CHECK(ResHelper::IsResEnough({c.Id, c.Price}, true) == c.WithDiamonds);
    CHECK(updates == 0);
    ResHelper::SubResAmount(c.Id, c.Price);
    // One event tells of a taken price, even when two balances change, and none of a price of -5.
    CHECK(updates == (c.Price > 0));
    CHECK(ResHelper::GetResAmount(c.Id) == c.Left);
    CHECK(ResHelper::GetResAmount("diamond") == c.Diamonds);
  }
  // The listener holds a reference to the local updates and must not outlive it.
  Messenger::ClearListener("MoneyUpdate");
}

TEST_CASE_FIXTURE(Account, "the depot buys what it has no room for") {
  player.Keys.Set("Repo", R"({"GMK_1": 990})");
  player.Keys.Set("Gold", 100);
  // The depot holds at most 999 of a kind: 990 + 10 leaves 1 over, which is sold for 50 gold.
  GiveRewards(player, "GMK_1:10,GMK_2:5");
  CHECK(player.Keys["Repo"].Text() == R"({"GMK_1":999,"GMK_2":5})");
  CHECK(player.Keys.GetInt("Gold") == 150);
  const auto tip = [&] { return Answer(world, player, "UpdateUserProfile", List())["RepositoryTip"].Text(); };
  CHECK(tip() == "gold:50");
  CHECK(tip().empty());
}

TEST_CASE_FIXTURE(Account, "a price comes back when its call fails") {
  Tell("Repo", R"({"GMK_1": 3})");
  Tell("Gold", 100);
  const auto balances = [] {
    return std::vector{ResHelper::GetResAmount("gold"), ResHelper::GetResAmount("diamond"),
                       ResHelper::GetResAmount("GMK_1")};
  };
  const auto before = balances();
  // With 100 gold, a price of 220 lacks 120, hence 999 of 1000 diamonds below.
  const auto take = [] {
    ResHelper::SubResAmount("gold", 220);  // and a diamond
    ResHelper::SubResAmount("GMK_1", 2);
  };
  // The server can't be reached (503), or refuses and tells the balances of money (0).
  for (const int failure : {503, 0}) {
    Failure = failure;
    take();
    CHECK(balances() == std::vector{0, 999, 1});
    ResHelper::RequestPurchase("PurchaseVip", {99});
    CHECK(balances() == before);
  }
  take();
  ResHelper::GiveBack();
  CHECK(balances() == before);
  Failure = 503;
  for (const auto exchange : {&ProfileUtils::RequestResExchange_Store, &ProfileUtils::RequestResExchange_LuckyCoin,
                              &ProfileUtils::RequestPurchaseStoreProp}) {
    take();
    exchange(1, 1);
    CHECK(balances() == before);
  }
  Failure = 0;
  Client::Tell("CheckHasProfile");  // the first answer brings what was lost, and later ones nothing

  // A price belongs to the next call only.
  take();
  // This call succeeds, so the price is spent and the failure after it has nothing to return. The
  // second take lacks 220 gold, which is 2 diamonds, and one GMK_1, which is 50: 999 - 52 = 947.
  ResHelper::RequestPurchase("CheckHasProfile", {});
  Failure = 503;
  ResHelper::RequestPurchase("CheckHasProfile", {});
  take();
  // A new frame ends the claim, so the failed call after it does not return the price.
  Frame::Step(0);
  ResHelper::RequestPurchase("CheckHasProfile", {});
  CHECK(balances() == std::vector{0, 947, 0});
}

TEST_CASE_FIXTURE(Account, "who asked hears of a failure when the player has left meanwhile") {
  const std::string user = Identifys::UserId();
  for (const auto leave : {+[] { ProfileMgr::Reset(); }, +[] { Identifys::SetUserId("next"); }}) {
    Waiting.emplace();
    const std::vector calls{Client::Request("ReceiveMonthlyReward"), Client::RequestWithoutMask("UpdateReputation")};
    int code = 0;
    Client::Request({"ReceiveMonthlyReward", {}}, [&](auto, const JsonRPCResult& result) { code = result.Code(); });
    leave();
    const auto answers = *std::exchange(Waiting, {});
    for (const auto& answer : answers) answer();
    for (const auto& call : calls) CHECK_FALSE(call.Result().Success());
    CHECK(code != 0);
  }
  Identifys::SetUserId(user);
}

TEST_CASE_FIXTURE(Account, "a price does not come back to another player") {
  Waiting.emplace();
  ResHelper::SubResAmount("gold", 100);
  ResHelper::RequestPurchase("PurchaseVip", {99});
  const auto answer = std::exchange(Waiting, {})->at(0);
  ProfileMgr::Reset();
  // The 100 gold were the former player's; returned here, they would make 107.
  Tell("Gold", 7);
  Failure = 503;
  answer();
  CHECK(ResHelper::GetResAmount("gold") == 7);
}

TEST_CASE_FIXTURE(Account, "what one player bought changes nothing for the next one") {
  Waiting.emplace();
  ProfileMgr::Get<WeaponProfile>()->RequestPurchase(13, 1, false);
  const auto answer = std::exchange(Waiting, {})->at(0);
  ProfileMgr::Reset();
  Tell("MissileGr", R"({"11": 1, "13": 1})");
  answer();
  CHECK(ProfileMgr::LocalUserProfile()->GetActiveWeapon(WeaponType::Missile) == 11);
}

TEST_CASE_FIXTURE(Account, "a purchase whose answer was lost shows all the same") {
  Waiting.emplace();
  ResHelper::SubResAmount("gold", 500);
  ProfileMgr::Get<WeaponProfile>()->RequestPurchase(13, 1, false);
  // The server carries out the purchase while the client's own call still waits, and that call
  // then fails with 503.
  Answer(world, player, "PurchaseWeapon", List{13, 1, 0});
  for (const int failure : {503, 0}) {
    for (int i = 0; Waiting->empty() && i < 5; i++) Frame::Step(1);  // the client asks after a pause what he has
    REQUIRE(!Waiting->empty());
    Failure = failure;
    // Exchanging what is inside leaves Waiting with a value, so that the question sent later is
    // caught as well.
    for (const auto& answer : std::exchange(*Waiting, {})) answer();
  }
  CHECK(ProfileMgr::Get<WeaponProfile>()->GetAmount(13) == 10);
  CHECK(ResHelper::GetResAmount("gold") == 99'500);
}
