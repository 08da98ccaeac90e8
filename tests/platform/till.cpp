#include "local/Till.h"

#include "engine/asset/Json.h"
#include "engine/text/DateTime.h"
#include "engine/text/Text.h"
#include "local/GameServer.h"
#include "server/calls/RPCCode.h"
#include "tests/config/GameTables.h"

namespace {

/// The packs that players can buy, and somebody who does.
struct Shop {
  Shop() {
    for (const char* name : {"Marta", "Eve"}) Answer(Players, Players.Find(name), "Login", {});
    Marta().Keys.Set("Diamond", 0);
  }
  Player& Marta() { return Players.Find("Marta"); }

  void SetDay(const char* time) {  // where players live
    const auto now = static_cast<int64_t>(DateTime::Parse(time).ToUnix() - 28800) * 1000;
    Players.Now = [now] { return now; };
  }
  /// The code of the till's answer.
  int Buy(const std::string& product, std::string orderId = "", int count = 1) {
    if (orderId.empty()) orderId = std::to_string(++_orders);
    const Value order = Dictionary{{"orderId", orderId},
                                   {"productId", product},
                                   {"productCount", count},
                                   {"price", 0.01},
                                   {"roleId", std::to_string(Marta().Number)}};
    return Json::Parse(_till.Book(Json::Write(order)))["code"].To(1);
  }

  World Players;

 private:
  Till _till{Players};
  int _orders = 0;
};

}  // namespace

TEST_CASE("the till gives what was paid for, once, and no offer that is used up or closed") {
  const GameTables tables;
  Shop shop;
  constexpr int kRefused = RPCCode::AlreadyProcessed, kForged = RPCCode::ReceiptVerifyFailed;
  const auto diamonds = [&] { return shop.Marta().Keys.GetInt("Diamond"); };
  const auto claim = [&] { return Answer(shop.Players, shop.Marta(), "ReceiveFirstPurchaseIAPReward", {})["code"]; };

  CHECK(claim() == Value(kRefused));
  CHECK(shop.Buy("com.game.pack100", "A") == 0);
  CHECK(diamonds() == 120);  // the first one gives twice as much
  CHECK(shop.Buy("com.game.pack100", "A") == kRefused);
  CHECK(shop.Buy("com.game.pack100") == 0);
  CHECK(diamonds() == 180);
  CHECK(shop.Buy("com.game.pack105", "", 99) == kForged);
  CHECK(shop.Buy("free") == kForged);
  CHECK(diamonds() == 180);
  CHECK(claim() == Value(0));
  CHECK(diamonds() == 380);
  CHECK(claim() == Value(kRefused));

  shop.SetDay("2026-05-08 10:00:00");  // a Friday
  CHECK(shop.Buy("com.game.pack303") == 0);
  CHECK(shop.Buy("com.game.pack303") == kRefused);
  const auto sold = [&](int first, int last) {
    int packs = 0;
    for (int pack = first; pack <= last; pack++) packs += shop.Buy("com.game.pack" + std::to_string(pack)) == 0;
    return packs;
  };
  CHECK(sold(400, 405) == 0);
  shop.SetDay("2026-05-09 01:00:00");
  CHECK(shop.Buy("com.game.pack303") == 0);
  CHECK(sold(400, 405) == 2);
  CHECK(sold(400, 405) == 0);
  shop.SetDay("2026-05-17 23:59:59");
  Answer(shop.Players, shop.Marta(), "UpdateUserProfile", {});
  shop.SetDay("2026-05-18 00:00:30");  // he began to pay on Sunday
  Answer(shop.Players, shop.Marta(), "UpdateUserProfile", {});
  CHECK(sold(400, 405) == 2);
  shop.SetDay("2026-05-18 01:00:00");
  CHECK(sold(400, 405) == 0);

  CHECK(sold(500, 501) == 1);  // that of the present festival
  CHECK(sold(500, 501) == 0);

  shop.SetDay("2036-05-16 01:00:00");
  CHECK(shop.Buy("com.game.pack300") == kRefused);  // long after the first week
}

TEST_CASE("the monthly card gives its thirty days, at whatever hour he comes") {
  const GameTables tables;
  Shop shop;
  shop.SetDay("2026-05-08 14:00:00");
  CHECK(shop.Buy("com.game.pack200") == 0);
  std::vector<int> given;
  for (int day = 8; day < 8 + 35; day++) {
    const DateTime midnight = DateTime(2026, 5, 1).AddDays(day - 1);
    for (const int hour : {day == 8 ? 14 : day % 24, 23}) {
      shop.SetDay(midnight.AddSeconds(hour * 3600).ToString("yyyy-MM-dd HH:mm:ss").c_str());
      if (Answer(shop.Players, shop.Marta(), "ReceiveMonthlyReward", {})["code"] == Value(0)) given.push_back(day);
    }
  }
  CHECK(given.size() == 30);
  CHECK(given.back() == 8 + 29);
}

TEST_CASE("an account goes to another device with its code only") {
  const GameTables tables;
  Shop shop;
  World& world = shop.Players;
  const auto ask = [&](const char* who, const char* call, const List& arguments) {
    return Answer(world, world.Find(who), call, arguments);
  };
  const auto refused = [](const Value& reply, int code) { return reply["code"] == Value(code); };

  const std::string code = ask("Marta", "CreateSecurityCode", {})["SecurityCode"].Text();
  CHECK(code.size() == 12);
  CHECK(refused(ask("Marta", "LinkToOtherDevice", {code}), RPCCode::SecurityCodeNotExist));  // his own
  CHECK(refused(ask("Eve", "LinkToOtherDevice", {"ABCDEFGHJKLM"}), RPCCode::SecurityCodeNotExist));
  CHECK(refused(ask("Eve", "ReplaceAccount", {"Marta"}), RPCCode::PlatformInCorrectCode));  // without a code
  CHECK(ask("Eve", "LinkToOtherDevice", {code})["OtherProfile"]["UserId"] == Value("Marta"));
  CHECK(refused(ask("Bob", "LinkToOtherDevice", {code}), RPCCode::SecurityCodeNotExist));  // once
  CHECK(refused(ask("Bob", "ReplaceAccount", {"Marta"}), RPCCode::PlatformInCorrectCode));
  CHECK(ask("Eve", "ReplaceAccount", {"Marta"})["NewUserId"] == Value("Marta"));
  CHECK(shop.Marta().Keys["Linked"] == Value(1));

  const std::string late = ask("Marta", "CreateSecurityCode", {})["SecurityCode"].Text();
  world.Now = [before = world.Now] { return before() + 601'000; };
  CHECK(refused(ask("Eve", "LinkToOtherDevice", {late}), RPCCode::SecurityCodeExpired));
}
