/*
 * Plays a customer at the local game server and checks what calls, chests and rewards do to the
 * player's stored keys. Calls go through one helper that returns the reply, and the balances are
 * read from the player afterwards. A last test walks through the configuration tables in both
 * directions: what is given has to exist, and what exists has to be given somewhere, unless it has
 * expired. Within a test the steps build on each other, because the player keeps what earlier
 * calls left.
 */
#include "config/CfgDataCollection.h"
#include "config/economy/LuckyChestCfgData.h"
#include "config/economy/RepositoryCfgData.h"
#include "config/economy/ResExchangeCfgData.h"
#include "config/economy/VipCfgData.h"
#include "config/planes/PlaneEtcInfoCfgData.h"
#include "config/refits/CoatCfgData.h"
#include "config/settings/MiscCfgData.h"
#include "engine/asset/Json.h"
#include "engine/text/Text.h"
#include "local/GameServer.h"
#include "local/Goods.h"
#include "server/calls/RPCCode.h"
#include "tests/config/GameTables.h"

namespace {

/// The shop's counter at the game server, and one who buys there.
struct Counter : GameTables {
  World world;
  Player& player;

  Counter() : player(world.Find("somebody")) {
    // A fixed time gives the same offers in every run, whatever the day.
    world.Now = [] { return 1'790'000'000'000; };
    Answer(world, player, "Login", List());
  }
  // A reply without a code counts as 0, which is success.
  int Ask(const char* call, const List& arguments) { return Answer(world, player, call, arguments)["code"].To(0); }
};

}  // namespace

TEST_CASE_FIXTURE(Counter, "the shop sells at its prices, and refuses what makes no sense") {
  using Code = RPCCode;
  struct Case {
    const char* Call;
    List Arguments;
    int Code, Diamonds, Gold;  // afterwards
  };
  player.Keys.Set("Diamond", 1000);
  player.Keys.Set("Gold", 1000);
  player.Keys.Set("CoinL", 500);
  // The cases run on one purse, so each expects the balance of the one before, and a refusal must
  // leave it unchanged. 3 keys cost 30 diamonds, from 990 to 960; 200 would cost 2000, which is
  // too much. Two billion keys at 10 diamonds wouldn't fit an int of 32 bits, and are refused as
  // an argument. The 2500 gold are paid with 2200 gold and 3 diamonds for the missing 300. After
  // these 5 pieces 995 more would make 1000, one above the limit.
  for (const Case& c : {
           Case{"ResExchange_Store", {1, 1}, 0, 990, 2200},  // a pack
           Case{"ResExchange_Store", {1, 2}, Code::ArgumentDismatchCode, 990, 2200},
           Case{"ResExchange_Store", {5, 3}, 0, 960, 2200},  // as many keys
           Case{"ResExchange_Store", {5, -3}, Code::ArgumentDismatchCode, 960, 2200},
           Case{"ResExchange_Store", {5, 2'000'000'000}, Code::ArgumentDismatchCode, 960, 2200},
           Case{"ResExchange_Store", {5, 200}, Code::DiamondNotEnough, 960, 2200},
           Case{"PurchaseStoreProp", {15, 5}, 0, 957, 0},  // 2500 gold: diamonds make up for 300
           Case{"PurchaseStoreProp", {15, 995}, Code::ArgumentDismatchCode, 957, 0},  // the depot holds 999
           Case{"PurchaseStoreProp", {99, 1}, Code::ArgumentDismatchCode, 957, 0},
           Case{"ResExchange_LuckyCoin", {6, 1}, 0, 957, 0},
           Case{"ResExchange_LuckyCoin", {6, 1}, Code::AlreadyProcessed, 957, 0},  // he has the plane
           Case{"PurchasePushPlane", {203, 1}, 0, 477, 0},                         // on offer
           Case{"PurchasePushPlane", {210, 3}, Code::DiamondNotEnough, 477, 0},    // at its full price
           Case{"ReceiveFirstPurchaseIAPReward", {}, Code::AlreadyProcessed, 477, 0},
           Case{"ExchangeGiftCode", {"NOTHING"}, 0, 477, 0},  // the reply says so
           Case{"ExchangeGiftCode", {"TAKEOFF"}, 0, 527, 5000},
           Case{"ExchangeGiftCode", {"TAKEOFF"}, Code::AlreadyProcessed, 527, 5000},
       }) {
    CAPTURE(std::string(c.Call));
    CAPTURE(Json::Write(c.Arguments));
    CHECK(Ask(c.Call, c.Arguments) == c.Code);
    CHECK(player.Keys.GetInt("Diamond") == c.Diamonds);
    CHECK(player.Keys.GetInt("Gold") == c.Gold);
  }
  CHECK(player.Keys.GetInt("KeyC") == 4);
  // The exchange that went through took 120 of the 500 coins, and the refused repetition took
  // none.
  CHECK(player.Keys.GetInt("CoinL") == 380);
}

TEST_CASE_FIXTURE(Counter, "lucky chests cost nothing, half and all, and ten of them keep their promise") {
  // Enough for all the draws below, since a refused draw would spoil the counts.
  player.Keys.Set("KeyC", 1000);
  // Draws once from a chest and returns the price paid, the number of rewards and the best class
  // of plane among them.
  const auto draw = [&](int chest) {
    const int keys = player.Keys.GetInt("KeyC");
    const Value reply = Answer(world, player, "PurchaseLuckyChest", List{chest});
    int given = 0, best = 0;
    for (const Value& reward : reply["#luckyChestRwd"].Items()) {
      const std::string id = reward["resId"].Text();
      if (id == "keyC") given += reward["amt"].To(0);
      // The hundreds of a plane's number are its class, so "FJ_305" gives 3. A number that can't
      // be read gives 0 and never wins.
      if (id.starts_with("FJ_")) best = std::max(best, ParseNumber<int>(id.substr(3)).value_or(0) / 100);
    }
    // Keys may be among the rewards, so they are added back to find the price. With 1000 keys, a
    // price of 10 and 4 keys won, 994 are left, and 1000 + 4 - 994 is 10 again.
    return std::tuple(keys + given - player.Keys.GetInt("KeyC"), reply["#luckyChestRwd"].Items().size(), best);
  };
  const auto& chests = CfgDataCollection::Get<LuckyChestCfgData>();
  // The three draws follow each other on the same chest: the first is free, the second takes the
  // reduced price and the third the full one.
  for (const int price : {0, chests->GetCfgItem(3)->priceValueSec, chests->GetCfgItem(3)->priceValue}) {
    const auto [paid, count, best] = draw(3);
    CHECK(paid == price);
    CHECK(count == 1);
  }
  // Draws are random, so one lucky round would prove little; six rounds for each chest make a
  // broken promise likely to show.
  for (int i = 0; i < 6; i++) {  // without the promise most have no plane
    for (const auto& [chest, least] : {std::pair(4, 2), {6, 3}}) {
      const auto [paid, count, best] = draw(chest);
      CHECK(paid == chests->GetCfgItem(chest)->priceValue);
      CHECK(count == 10);
      CHECK(best >= least);
    }
  }
}

TEST_CASE_FIXTURE(Counter, "rewards reach the place where they belong") {
  GiveRewards(player, "FJ_305:1,FJ_305:1,TZ_10101:1,XK_2001:1,DD_13:5,YG_1:2,gold:7");
  const auto content = [&](const char* key) { return Json::Parse(player.Keys[key].Text()); };
  // Plane 101 was there before. The second 305 isn't listed twice but turned into coins.
  CHECK(player.Keys["OwnerPlanes"].Text() == "[101,305]");
  CHECK(player.Keys.GetInt("CoinL") == 6);  // for the second one
  // The coat is filed under the plane that wears it, here 101, and not under its own number.
  CHECK(player.Keys["Coat"].Text() == R"({"101":[10101]})");
  CHECK(content("OwnAvatar")["avatarBox"].Items() == List{"2001"});
  CHECK(content("MissileGr")["13"].To(0) == 5);
  CHECK(content("Repo").Entries().Size() == 1);
  // The reward is added to the 100'000 that the player already had.
  CHECK(player.Keys.GetInt("Gold") == 100'007);
}

TEST_CASE_FIXTURE(GameTables, "everything that the shop gives exists, and it gives everything") {
  // Tells whether an id leads to something real: planes and coats by the number behind their
  // prefix, the rest as money or as an entry of the repository.
  const auto exists = [](const std::string& id) {
    // The length is checked first, because substr throws if it starts beyond the end of the text.
    // Short ids get 0.
    const int number = id.size() > 3 ? ParseNumber<int>(id.substr(3)).value_or(0) : 0;
    if (id.starts_with("FJ_")) return CfgDataCollection::Get<PlaneEtcInfoCfgData>()->IsValidPlane(number);
    if (id.starts_with("TZ_")) return CfgDataCollection::Get<CoatCfgData>()->GetCoatEtcInfo(number) != nullptr;
    static constexpr std::string_view money[] = {"diamond",       "gold",       "keyC",         "coinF",      "token",
                                                 "powerFragment", "powerShard", "powerCrystal", "darkCrystal"};
    return std::ranges::count(money, id) || CfgDataCollection::Get<RepositoryCfgData>()->IsValidRes(id);
  };
  std::vector<std::string> given;
  for (const auto& offers : {CfgDataCollection::Get<ResExchangeCfgData_Store>()->DataList,
                             CfgDataCollection::Get<StorePropCfgData>()->DataList,
                             CfgDataCollection::Get<ResExchangeCfgData_LuckyCoin>()->DataList}) {
    // Empty tables would pass the loop below without a single check, so a least size is asked for.
    CHECK(offers.size() >= 10);
    for (const auto& offer : offers) given.push_back(offer->toRes);
  }
  const Value packs = Json::Parse(ReadFile(Content() / "encrypted/configfile/iapData.json"));
  for (const auto& [key, pack] : packs.Entries()) {
    for (const char* reward : {"rwd", "extraRwd"}) {
      const std::string text = pack[reward].Text();
      // A reward reads "id:amount", and the part before the first colon is the id. A text without
      // a colon is taken whole.
      if (!text.empty()) given.push_back(text.substr(0, text.find(':')));
    }
  }
  const auto& chests = CfgDataCollection::Get<LuckyChestCfgData>();
  for (const int chest : {2, 4, 6}) {
    for (const int plane : chests->GetAllRewardPlaneList(chest)) given.push_back("FJ_" + std::to_string(plane));
    for (const std::string& other : chests->GetAllRewardOtherList(chest))
      given.push_back(other.substr(0, other.find(':')));
    CHECK(chests->GetCoreRewardPlaneList(chest).size() >= 2);
  }
  for (const std::string& id : given) CHECK_MESSAGE(exists(id), id);

  // And there is a way to everything, unless its time has passed. Seasons and festivals give "FJ_307:1".
  std::string events;
  for (const char* table : {"goldenHelmetRwd", "festivalLoginRwd.rota", "dailyFFRwd.rota"}) {
    // The name is joined as text because some tables have a dot of their own; replacing the
    // extension would cut off ".rota".
    events += ReadFile(Content() / "encrypted/configfile" / (std::string(table) + ".json"));
  }
  const auto isGiven = [&](const std::string& id) {
    // The colon ends the id, so that "FJ_30" isn't found within "FJ_307:1".
    return std::ranges::count(given, id) > 0 || events.find(id + ":") != events.npos;
  };
  // A fixed day, so that the test doesn't change its result as further items expire.
  const DateTime now = DateTime::Parse("2026-12-28");
  for (const auto& [id, item] : CfgDataCollection::Get<RepositoryCfgData>()->GetAllRepoCfgRes()) {
    // The inner brackets are needed: doctest takes a check apart at its comparison and can't do so
    // with a bare "or".
    CHECK_MESSAGE((isGiven(id) || (item->hasExpiry && item->expiryDate < now)), id);
  }
  for (const auto& coat : CfgDataCollection::Get<CoatCfgData>()->GetCoatEtcInfoByType(CoatType::Exclusive)) {
    CHECK_MESSAGE((isGiven("TZ_" + std::to_string(coat->id)) || coat->endTime < now), coat->id);
  }
  const int firstPay = CfgDataCollection::Get<MiscCfgData>()->Get("FirstPayPlane", 0);
  for (const auto& plane : CfgDataCollection::Get<PlaneEtcInfoCfgData>()->GetAllPlaneEtcInfo()) {
    // Planes of these two kinds can be bought directly, so they need no place in a chest or an
    // event.
    const bool isSold =
        plane->AvailableLimit == PlaneAvailableLimit::unlock || plane->AvailableLimit == PlaneAvailableLimit::push;
    CHECK_MESSAGE((isSold || plane->Id == firstPay || isGiven("FJ_" + std::to_string(plane->Id))), plane->Id);
  }

  // The card of a VIP costs the money that its days cost.
  for (const auto& offer : CfgDataCollection::Get<VipCfgData>()->GetAll()) {
    // The card has the same id in the store as in the table of VIPs, which is how the two prices
    // are matched.
    CHECK(CfgDataCollection::Get<StorePropCfgData>()->GetResExchangeItem(offer->id)->fromRes == offer->price.CostType);
  }
}
