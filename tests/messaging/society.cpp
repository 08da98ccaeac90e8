#include <doctest/doctest.h>

#include "config/CfgDataCollection.h"
#include "config/planes/PlaneEtcInfoCfgData.h"
#include "engine/asset/Json.h"
#include "engine/text/DateTime.h"
#include "engine/text/Text.h"
#include "local/Deeds.h"
#include "local/Goods.h"
#include "local/People.h"
#include "local/Seasons.h"
#include "local/Teams.h"
#include "server/calls/RPCCode.h"
#include "tests/messaging/Company.h"

TEST_CASE_FIXTURE(Company, "gifts go to friends who can use them, and are paid for once they are given") {
  constexpr int kPlane = 105, kCoat = 10501, kPricey = 203;
  Eve.Keys.Set("CoinF", 1000);
  const Dictionary spend{{"tt", static_cast<int>(DeedType::Spend)}, {"te", static_cast<int>(CostType::coinF)}};
  Eve.Keys.Set("DailyTask", Json::Write(Dictionary{{"tm", Now / 1000}, {"slots", Dictionary{{"1", spend}}}}));
  Bob.Keys.Set("OwnerPlanes", "[101]");
  Bob.Keys.Set("Coat", "{}");
  Ask(Bob, "RequestUpdateGiftMsg");
  const auto error = [&](const char* method, int thing, int player) {
    const Value reply = Ask(Eve, method, {thing, player});
    const std::string said =
        reply[std::string(method) == "GivePlaneToOther" ? "#GivePlaneError" : "#GiveCoatError"].Text();
    return said.empty() ? reply["code"].Text() : said;
  };
  CHECK(error("GivePlaneToOther", kPlane, Bob.Number) == "-99998");  // a stranger
  CHECK(error("GivePlaneToOther", kPlane, Eve.Number) == "-99998");
  world.Run(Eve, [&] { MakeFriends(world, Eve, Bob); });
  CHECK(Eve.Keys.GetInt("CoinF") == 1000);

  CHECK(error("GiveCoatToOther", kCoat, Bob.Number) == "NoSuitPlane");
  CHECK(error("GivePlaneToOther", kPlane, Bob.Number) == "0");
  CHECK(error("GivePlaneToOther", kPlane, Bob.Number) == "AlreadyHasPlane");
  CHECK(error("GiveCoatToOther", kCoat, Bob.Number) == "0");
  CHECK(error("GiveCoatToOtherAnyway", kCoat, Bob.Number) == "AlreadyHasCoat");
  CHECK(Eve.Keys.GetInt("CoinF") == 1000 - 180 - 100);
  CHECK(Json::Parse(Eve.Keys["DailyTask"].Text())["slots"]["1"]["cur"].To(0) == 280);
  const Value news = Ask(Bob, "RequestUpdateGiftMsg");
  CHECK(Json::Parse(news["#giftMsg"].Text()).Size() == 2);
  CHECK(news["OwnerPlanes"].Text().find("105") != std::string::npos);
  CHECK(Ask(Bob, "RequestUpdateGiftMsg")["#giftMsg"].IsNone());

  Eve.Keys.Set("CoinF", 10);
  CHECK(error("GivePlaneToOther", kPricey, Bob.Number) == "NeedMoreCoinF");
  const int diamonds = Eve.Keys.GetInt("Diamond");
  for (const int coins : {-5, 0, 11}) CHECK(Ask(Eve, "SaleCoinF", {coins})["code"].To(0) != 0);
  Ask(Eve, "SaleCoinF", {10});
  CHECK(Eve.Keys.GetInt("CoinF") == 0);
  CHECK(Eve.Keys.GetInt("Diamond") == diamonds + 10);
}

TEST_CASE_FIXTURE(Company, "what was done by a clock that was ahead holds nobody up once it is right") {
  const auto asks = [&](const char* method, List arguments) { return Ask(Eve, method, arguments)["code"].To(-1) == 0; };
  const auto speaks = [&] { return asks("SendWordlMsg", {R"({"text": "Hello"})"}); };
  const auto drawsFree = [&] {
    const bool draws = asks("PurchaseLuckyChest", {1});
    return draws && Read(Eve, "LuckyChest")["1"]["cnt"].To(0) == 1;  // a paid draw would be the second one
  };
  const List teams = Ask(Eve, "GetCanJoinedTeams", {1})["CanJoinedTeams"].Items();
  const auto isOpen = [](const Value& team) {
    return team["TT"].To(-1) == static_cast<int>(TeamTypeEnum::TeamType_Allow);
  };
  const int team = (*std::ranges::find_if(teams, isOpen))["id"].To(0);
  Now += 365LL * kDay * 1000;  // there are season passes then
  Ask(Eve, "UpdateUserProfile");
  Edit<Dictionary>(Eve, "GoldenHelmet", [](Dictionary& pass) { pass.Set("sc", 70); });
  const int64_t right = std::exchange(Now, Now + 365LL * kDay * 1000);
  REQUIRE(speaks());
  REQUIRE(drawsFree());
  REQUIRE(asks("RequestJoinTeam", {team}));
  REQUIRE(asks("LeftTeam", {}));
  REQUIRE(!asks("RequestJoinTeam", {team}));
  const Player& newcomer = Enter("Newcomer");
  Eve.Keys.Set("Premiums", Json::Write(Dictionary{{"3", Format("3600@{0}", Now / 1000)}}));
  Eve.Keys.Set("ForbiddenChatTime", Now / 1000 + 600);
  Eve.Keys.Set("Reputation", Json::Write(Dictionary{{"time", Now / 1000}, {"value", 40}}));

  Now = right;
  CHECK(speaks());
  CHECK(Read(Eve, "GoldenHelmet")["sc"].To(0) == 70);
  CHECK(Read(Eve, "Premiums")["3"].Text() == Format("3600@{0}", Now / 1000));
  CHECK(drawsFree());
  CHECK(asks("RequestJoinTeam", {team}));
  Enter("Newcomer");
  CHECK(Read(newcomer, "NewbieRecord")["reg"].To(0.0) == Now / 1000);
  Now += 2 * kHour * 1000;
  Ask(Eve, "UpdateReputation");
  CHECK(Read(Eve, "Reputation")["value"].To(0) > 40);
}

TEST_CASE_FIXTURE(Company, "what time brings a player comes with his own calls, whoever has looked at him before") {
  const auto reputation = [](const Value& reply) { return Json::Parse(reply["Reputation"].Text())["value"].To(0); };
  Bob.Keys.Set("Reputation", Json::Write(Dictionary{{"time", Now / 1000}, {"value", 50}}));
  Now += 4 * 3600 * 1000;
  CHECK(reputation(Ask(Eve, "GetPlayerInfo", {Bob.Number})["RequestUser"]) == 60);
  CHECK(reputation(Ask(Bob, "UpdateReputation")) == 60);

  const Value logins = Bob.Keys["NewbieRecord"];
  Now += int64_t{kDay} * 1000;
  Ask(Eve, "GetPlayerInfo", {Bob.Number});
  CHECK(Bob.Keys["NewbieRecord"] == logins);
  Ask(Bob, "Login");
  CHECK_FALSE(Bob.Keys["NewbieRecord"] == logins);
}

TEST_CASE_FIXTURE(Company, "a season ends on the 1st and the 15th: places become rewards, and medals fewer") {
  const auto at = [&](const char* time) { Now = static_cast<int64_t>(DateTime::Parse(time).ToUnix() - 28800) * 1000; };
  for (const auto& [time, start, end] : {std::tuple("2023-12-14 23:59:59", "2023-12-01", "2023-12-15"),
                                         {"2023-12-31 12:00:00", "2023-12-15", "2024-01-01"},
                                         {"2024-02-15 00:00:00", "2024-02-15", "2024-03-01"}}) {
    CAPTURE(time);
    at(time);
    CHECK(Seasons::Time(world)["startAt"].Text() == std::string(start) + " 00:00:00");
    CHECK(Seasons::Time(world)["endAt"].Text() == std::string(end) + " 00:00:00");
  }

  Ask(Eve, "RequestJoinTeam", {1, ""});
  const auto honour = [&] { return Teams::Find(world, 1)["members"][std::to_string(Eve.Number)]["HV"].To(-1); };
  world.Run(Eve, [&] { Teams::Honour(world, Eve, 20000); });
  for (Player* player : {&Eve, &Bob}) player->Keys.Set("SeasonVSPoint", 2500);
  Seasons::NoteFlight(Eve);  // Bob has his medals from the season before
  for (Player* player : {&Eve, &Bob}) player->Keys.Set("SeasonReward", 0);
  Eve.Keys.Set("TeamSeasonReward", 0);
  Ask(Eve, "UpdateUserProfile");
  CHECK(honour() == 20000);
  CHECK(Ask(Eve, "GetSeasonTopPlayers")["TopPlayers"][0]["id"].To(0) == Eve.Number);

  at("2024-03-01 00:00:01");
  const Value boards = Ask(Eve, "GetSeasonTopPlayers");
  CHECK(boards["LastTopPlayers"].Size() == 3);
  CHECK(boards["LastTopPlayers"][0]["VSPoint"].To(0) == 2500);
  CHECK(boards["SeasonReward"].To(0) == 500);
  CHECK(Eve.Keys.GetInt("TeamSeasonReward") == 200);
  CHECK(Eve.Keys.GetInt("SeasonVSPoint") == 1500);
  CHECK(honour() == 0);
  CHECK(Bob.Keys.GetInt("SeasonReward") == 0);
  Ask(Eve, "UpdateUserProfile");
  CHECK(Eve.Keys.GetInt("SeasonReward") == 500);

  // The clock was ahead, and is put right: none ends twice.
  Eve.Keys.Set("SeasonVSPoint", 2500);
  for (const char* time : {"2024-02-20 00:00:00", "2024-03-02 00:00:00"}) {
    at(time);
    Ask(Eve, "UpdateUserProfile");
    CHECK(Eve.Keys.GetInt("SeasonVSPoint") == 2500);
  }
}

TEST_CASE_FIXTURE(Company, "a new name takes a card, then diamonds; one that is refused takes nothing") {
  const auto card = [&] { return Json::Parse(Eve.Keys["Repo"].Text())["GMK_1"].To(0); };
  const int diamonds = Eve.Keys.GetInt("Diamond");
  const std::string own = Eve.Keys["UserAlias"].Text(), other = Bob.Keys["UserAlias"].Text();
  for (const auto& [name, code] : {std::pair(own, RPCCode::NameAlreadyExist),
                                   {other, RPCCode::NameAlreadyExist},
                                   {other + "\u200B", RPCCode::NameAlreadyExist},
                                   {"Pilot1999", RPCCode::NameAlreadyExist},  // a newcomer will be called so
                                   {" \t ", RPCCode::ArgumentDismatchCode},
                                   {std::string(10000, 'x'), RPCCode::ArgumentDismatchCode}}) {
    CHECK(Ask(Eve, "ChangeAlias", {name})["code"].To(0) == code);
  }
  CHECK(card() == 1);
  Ask(Eve, "ChangeAlias", {"Red Fox"});
  CHECK(card() == 0);
  CHECK(Eve.Keys.GetInt("Diamond") == diamonds);
  Ask(Eve, "ChangeAlias", {" Blue Fox "});
  CHECK(Eve.Keys["UserAlias"].Text() == "Blue Fox");
  CHECK(Eve.Keys.GetInt("Diamond") < diamonds);
}
