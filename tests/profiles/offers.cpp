/*
 * Checks offers that depend on the server's clock and on what was bought before: planes offered in
 * turn, products for real money, the monthly card, timed packs and festival packs. A case tells
 * the client a record as JSON text and asks the profile, in several cases again after Wait has
 * moved the clock. Store adds a product table, which it packs and loads, for the cases that need
 * prices or the dates of first purchases.
 */
#include "config/CfgDataCollection.h"
#include "config/economy/ProductIdCfgData.h"
#include "core/content/ABManager.h"
#include "engine/asset/Json.h"
#include "engine/asset/Resources.h"
#include "platform/IAPProductCfgData.h"
#include "profiles/goods/IAPFestivalGiftProfile.h"
#include "profiles/goods/IAPRecordProfile.h"
#include "profiles/goods/ResHelper.h"
#include "profiles/planes/PlaneProfile.h"
#include "profiles/planes/PushPlaneProfile.h"
#include "server/calls/Client.h"
#include "server/player/ProfileMgr.h"
#include "server/player/ProfileUtils.h"
#include "tests/profiles/Account.h"

using Planes = std::vector<int>;

TEST_CASE_FIXTURE(Account, "planes are offered in turn, each for two midnights") {
  const auto offers = ProfileMgr::Get<PushPlaneProfile>();
  Tell("OwnerPlanes", "[101, 304]");
  Tell("PushPlane", R"({"tm": 1700000000, "pl": 303, "planes": {"301": 0, "303": 1, "odd": 0}})");  // 06:13:20 there
  CHECK(offers->GetCurrentPushPlanes() == Planes{301});
  // tm is 06:13:20 there, so the second midnight after it is 172,800 - 22,400 = 150,400 s away.
  CHECK(offers->TimeToNextRefresh() == 2 * kDay - (6 * 3600 + 13 * 60 + 20));
  offers->RefreshPushPlane();
  CHECK(Sent.empty());

  Wait(2 * kDay);
  offers->RefreshPushPlane();
  // The turn goes on after 303: 304 is owned and skipped, 305 comes next, then it starts over with
  // 301 and 302. The last of them, 302, is stored as pl, from where the following turn goes on.
  CHECK(Sent == std::vector<std::string>{R"(RefreshPushPlane["[305,301,302]"])"});
  CHECK(offers->GetCurrentPushPlanes() == Planes{305, 301, 302});
  CHECK(offers->HasNewPushPlane());  // until he looks
  CHECK(offers->TimeToNextRefresh() > kDay);
  CHECK(player.Keys["PushPlane"].Text().find(R"("pl":302)") != std::string::npos);
}

TEST_CASE_FIXTURE(Account, "an offered plane is bought once, and those before stay to be had") {
  const auto offers = ProfileMgr::Get<PushPlaneProfile>();
  Tell("Gold", 1000);
  Tell("CreateAt", "2023-11-01 10:00:00");  // nothing is due on a player's first day
  Tell("PushPlane", R"({"tm": 0, "pl": 304})");
  offers->RefreshPushPlane();
  Failure = 503;
  ResHelper::SubResAmount("gold", 900);
  offers->PurchasePushPlane(305);
  CHECK(ResHelper::GetResAmount("gold") == 1000);
  Failure = 0;
  Client::Tell("CheckHasProfile");  // the first answer brings what was lost, and later ones nothing
  Sent.clear();
  for (const auto& [plane, status, call, gold] : {
           std::tuple(305, 1, R"(PurchasePushPlane[305,1])", 100),
           {305, 2, "", 100},
           {303, 0, "", 100},
           {102, 0, "", 100},
       }) {
    CAPTURE(plane);
    CHECK(offers->GetPlanePushStatus(plane) == status);
    // The price is taken before the purchase is asked for. A refused purchase sends no call and
    // gives the 50 back, so gold stays at the 100 that were left after 900 were paid.
    ResHelper::SubResAmount("gold", plane == 305 && status == 1 ? 900 : 50);
    offers->PurchasePushPlane(plane);
    CHECK(Sent == (*call ? std::vector<std::string>{call} : std::vector<std::string>()));
    Sent.clear();
    CHECK(ResHelper::GetResAmount("gold") == gold);
  }
  CHECK(ProfileMgr::Get<PlaneProfile>()->ContainsPlane(305));

  Tell("PushPlane", R"({"tm": 0, "pl": 302, "planes": {"303": 0}})");
  // 301 comes before 302 in the turn and has no entry of its own, which reads as 3, while the
  // entry with 0 makes 303 a 1, the status that can be bought.
  CHECK(offers->GetPlanePushStatus(301) == 3);
  CHECK(offers->GetPlanePushStatus(303) == 1);
}

/// Products for real money.
struct Store : Account {
  Store() {
    Write("resources/GameConfig.settings.json", "{}");
    Write("encrypted/scriptableconfig/ProductIdData.settings.json",
          R"({"PlatformProductId": {"Default": {"d6": "D6", "d30": "D30", "card": "CARD", "team": "TEAM"}}})");
    // Row 3 has the type None and row 4 lacks an index, so neither becomes a product. Numbers may
    // be written as text, as the gold of row 1 is.
    Write("encrypted/configfile/iapData.json", R"({
        "1": {"iapType": "Diamond", "primaryKey": "d6", "index": 0, "price_CN": 6, "price_EN": 0.99, "rwd": "FJ_101:2",
              "gold": "20", "diamond": 60, "firstRwd": 40, "firstTime": "2023-11-14 22:13:30"},
        "2": {"iapType": "Diamond", "primaryKey": "d30", "index": 1, "diamond": 300},
        "3": {"iapType": "None", "primaryKey": "d6", "index": 0},
        "4": {"iapType": "Diamond", "primaryKey": "d6"},
        "5": {"iapType": "MonthlyCard", "primaryKey": "card", "index": 0, "monthly": "30_50", "teamOffer": "1_1"},
        "6": {"iapType": "TeamOffer", "primaryKey": "team", "index": 0, "teamOffer": "5_10"}})");
    REQUIRE(Pack() == std::vector<std::string>());
    Resources::Open(root / "shipped/resources");
    GameFramework::ABManager::Unload();
    Load();
    // The login has looked for them before they were there.
    CfgDataCollection::Get<ProductIdCfgData>()->LoadConfig();
    // This comes after the ids, since a row names just a key such as d30, and the product carries
    // the id D30.
    CfgDataCollection::Get<IAPProductCfgData>()->LoadConfig();
  }
  // Resources are shared by the whole program, so later cases must not find these files open.
  ~Store() { Resources::Open("/none"); }
};

TEST_CASE_FIXTURE(Store, "products for real money are read with all that they give") {
  const auto& products = CfgDataCollection::Get<IAPProductCfgData>();
  CHECK(products->AllIAP().size() == 4);  // two rows are none
  const auto diamonds = products->Take<IAP::IAPProduct_Diamond>("D6");
  REQUIRE(diamonds);
  std::string given;
  for (const auto& [id, amount] : diamonds->ResList) given += id + ":" + std::to_string(amount) + " ";
  // The 40 diamonds of firstRwd are not part of this list.
  CHECK(given == "diamond:60 gold:20 FJ_101:2 ");
  CHECK(diamonds->price == "$0.99");
  CHECK(ProfileUtils::GetCurrencySymbol() == CurrencySymbol::USD);
  products->UpdateProductPriceCN();
  CHECK(diamonds->price == "￥6");
  CHECK(ProfileUtils::GetCurrencySymbol() == CurrencySymbol::USD);  // servers count payments by region, not by price
  CHECK(products->Take<IAP::IAPProduct_Diamond>(IAP::IAPType::Diamond, 1)->productId == "D30");
  CHECK(products->Take<IAP::IAPProduct_MonthlyCard>("CARD")->dayVal == 50);
  CHECK(products->Take<IAP::IAPProduct_TeamOffer>("TEAM")->redPackAmt == 5);
  // A product is returned as its own type or not at all: the card has a teamOffer field, yet is no
  // TeamOffer.
  CHECK_FALSE(products->Take<IAP::IAPProduct_TeamOffer>("CARD"));
}

TEST_CASE_FIXTURE(Store, "a first purchase may count again, from a day on") {
  const auto record = ProfileMgr::Get<IAPRecordProfile>();
  // It does so 10 s after the login.
  Tell("IAPRecord", R"({"Diamond": {"d6": {"ft": 100, "rcv": 1}, "d30": {"ft": 100, "rcv": 0}}})");
  // d6 was received and d30 was not; d98 has no record, which counts as not yet bought.
  CHECK_FALSE(record->HasDiamondFirstPurchaseReward("d6"));
  CHECK(record->HasDiamondFirstPurchaseReward("d30"));
  CHECK(record->HasDiamondFirstPurchaseReward("d98"));
  Wait(10);
  CHECK(record->HasDiamondFirstPurchaseReward("d6"));
  // A purchase in the very second of firstTime, 1700000010, belongs to the new period, so the
  // reward is used up again.
  Tell("IAPRecord", R"({"Diamond": {"d6": {"ft": "1700000010", "rcv": 1}}})");
  CHECK_FALSE(record->HasDiamondFirstPurchaseReward("d6"));

  // The second argument picks the step: 1 notes the product, 0 asks for the note, and -1 clears
  // it. Clearing with d30 removes the note of d6 too.
  record->PreOperaDiamondIsFirstPurchase("d6", 1);
  CHECK(record->PreOperaDiamondIsFirstPurchase("d6", 0));
  record->PreOperaDiamondIsFirstPurchase("d30", -1);
  CHECK_FALSE(record->PreOperaDiamondIsFirstPurchase("d6", 0));
}

TEST_CASE_FIXTURE(Account, "the monthly card gives something once a day of the server") {
  const auto record = ProfileMgr::Get<IAPRecordProfile>();
  const auto card = [&](double left, int sinceLast) {
    const double now = 1.7e9;
    Tell("IAPRecord",
         Json::Write(Dictionary{{"Monthly", Dictionary{{"et", now + left * kDay}, {"t", now - sinceLast}}}}));
    return std::pair(record->CanReceiveMonthlyCard(), record->MonthlyCardRemain());
  };
  CHECK_FALSE(record->CanReceiveMonthlyCard());
  constexpr int kToday = 6 * 3600;  // it is 06:13 there, and 22:13 of the day before in universal time
  // Counted from 06:13:20, 6 hours back is 00:13:20 of the same day, so today's gift is taken; 7
  // hours back is 23:13:20 of the day before. The card ends 2.5 days on, at 18:13 two days later,
  // so 3 days remain while today's gift is open and 2 once it is taken.
  CHECK(card(2.5, kDay) == std::pair(true, 3));
  CHECK(card(2.5, kToday) == std::pair(false, 2));
  CHECK(card(2.5, kToday + 3600) == std::pair(true, 3));
  CHECK(card(-1, kDay).first == false);
  card(2.5, kDay);
  record->ReceiveMonthlyCardReward();
  CHECK(Sent == std::vector<std::string>{"ReceiveMonthlyReward[]"});
}

TEST_CASE_FIXTURE(Account, "offers are open until they are taken") {
  const auto record = ProfileMgr::Get<IAPRecordProfile>();
  CHECK(record->CanReceiveHolidayOffer(7));
  Tell(
      "IAPRecord",
      R"({"Holiday": {"7": 1, "odd": 2}, "Weekend": {"w": "2023-11-13", "p": {"a": 1, "b": 0}}, "Daily": {"lt": 1700000000},
                        "Novice": {"et": 1700000000, "rcv": ["a"]}})");
  CHECK_FALSE(record->CanReceiveHolidayOffer(7));
  CHECK(record->CanReceiveHolidayOffer(8));
  CHECK(record->GetActiveWeekendOfferPack() == std::vector<std::string>{"b"});
  CHECK_FALSE(record->CanReceiveWeekendOffer("c"));
  CHECK_FALSE(record->CanReceiveDailyOffer());
  CHECK(record->HasNovicePackReceived("a"));
  Wait(kDay);
  CHECK(record->CanReceiveDailyOffer());
  CHECK_FALSE(record->HasNovicePackReceived("a"));  // the window has closed
}

TEST_CASE_FIXTURE(Account, "each pack of a festival is sold once") {
  const auto sale = ProfileMgr::Get<IAPFestivalGiftProfile>();
  CHECK(sale->CanBuy(3, "1"));
  Tell("IAPFestivalGift", R"({"id": 3, "record": {"1": 1, "2": 0}})");
  CHECK_FALSE(sale->CanBuy(3, "1"));
  for (const auto& [festival, pack] : {std::pair(3, "2"), {3, "9"}, {4, "1"}}) CHECK(sale->CanBuy(festival, pack));
  // Without an id the record is added to that of festival 3, so pack 1 stays sold. The new id
  // further down starts another festival, whose pack 1 can be bought.
  Tell("IAPFestivalGift", R"({"record": {"2": 1}})");  // only what is new
  for (const char* pack : {"1", "2"}) CHECK_FALSE(sale->CanBuy(3, pack));
  Tell("IAPFestivalGift", R"({"id": 4})");
  CHECK(sale->CanBuy(4, "1"));
}
