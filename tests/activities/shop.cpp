/*
 * Checks the tables behind the shop: store products, exchange offers, repository items, lucky
 * chests, portraits and frames. Most are written into a ConfigFolder, which must exist before
 * LoadConfig reads from it. The checks turn on defaults for faulty rows, on the order of lists and
 * on dates, for which the last case sets up a clock of its own.
 */
#include "config/economy/LuckyChestCfgData.h"
#include "config/economy/OwnAvatarCfgData.h"
#include "config/economy/ProductIdCfgData.h"
#include "config/economy/RepositoryCfgData.h"
#include "config/economy/ResExchangeCfgData.h"
#include "core/content/GameConfig.h"
#include "core/time/TimeManager.h"
#include "engine/object/SceneObject.h"
#include "tests/Heard.h"
#include "tests/config/ConfigFolder.h"

TEST_CASE("the store's own list of products counts") {
  ProductIdCfgData products;
  const Heard heard;
  CHECK(products.FindProductID("vip") == "");
  const auto settings = New<ProductIdData>();
  settings->PlatformProductId = {{"Default", {{"vip", "a"}, {"pack", "b"}}}};
  products.LoadConfig(settings);
  CHECK(products.FindProductID("pack") == "b");
  // The settings are changed after LoadConfig and the change is seen, so the table works on this
  // very object. Once the channel has a list, "Default" is no longer consulted: "pack" is missing
  // there and gives an empty id.
  settings->PlatformProductId[GameFramework::GameConfig::ChannelId()] = {{"vip", "c"}};
  CHECK(products.FindProductID("vip") == "c");
  CHECK(products.FindProductID("pack") == "");
  CHECK(heard.Texts == std::vector<std::string>(2, "不存在该主键!"));
}

TEST_CASE("exchange offers and the repository") {
  const ConfigFolder content{
      {"configfile/storeProp.json",
       R"({"7": {"ord": 2}, "9": {"ord": 1, "toRes": "FJ_101"}, "3": {"ord": 1}, "8": 0})"},
      {"configfile/repository.json", R"({"DJ_1": {"max": 9, "eDu": 60, "ep": "2020-02-01"}, "DJ_2": {"ep": "soon"}})"}};
  StorePropCfgData offers;
  offers.LoadConfig();
  std::vector<int> ids;
  for (const auto& offer : offers.DataList) ids.push_back(offer->id);
  // Sorted by "ord", then by id. Offer 8 is a bare 0, which leaves its "ord" at 0 and puts it
  // first.
  CHECK(ids == std::vector<int>{8, 3, 9, 7});
  CHECK(offers.GetResExchangeItem(9)->toRes == "FJ_101");
  CHECK(offers.GetResExchangeItem(9)->PriceOf(5) == 0);  // an offer of nothing
  CHECK(!offers.GetResExchangeItem(1));

  RepositoryCfgData repository;
  repository.LoadConfig();
  CHECK(repository.GetRepoCfgRes("DJ_1")->expiryDate == DateTime(2020, 2, 1));
  // An unreadable date means that the item doesn't expire; it stops neither the row nor the table.
  CHECK(!repository.GetRepoCfgRes("DJ_2")->hasExpiry);
  CHECK(!repository.IsValidRes("DJ_3"));
  CHECK(repository.GetRepoMax("DJ_3") == 0);
}

TEST_CASE("lucky chests share their rewards in pairs") {
  const ConfigFolder content{
      {"configfile/luckyChest.json", R"({"1": {"rst": 24}, "2": {"rst": 0}, "3": {"rst": -1}})"},
      {"configfile/luckyChestPlaneProb.json", R"({"3": {"101": 1}, "4": {"101": 1, "205": 1, "402": 1, "405": 1}})"},
      {"configfile/luckyChestRwd_4.json", R"({"gold": {"a": "100"}, "coinL": {"a": 0}, "DJ_1": {"a": 1}})"}};
  LuckyChestCfgData chests;
  chests.LoadConfig();
  // "rst" is in hours, so 24 becomes 86400 seconds, but -1 stays as it is.
  const std::pair<int, float> waits[] = {{1, 86400}, {2, 0}, {3, -1}};
  for (const auto& [id, seconds] : waits) CHECK(chests.GetCfgItem(id)->resetInterval == seconds);
  // Chests 3 and 4 form a pair, so chest 3 also lists the planes of chest 4, with 101 named once.
  // The core list leaves out 205 too, although chest 3's own row doesn't have it.
  CHECK(chests.GetAllRewardPlaneList(3) == std::vector<int>{101, 205, 402, 405});
  CHECK(chests.GetCoreRewardPlaneList(4) == std::vector<int>{402, 405});
  CHECK(chests.GetCoreRewardPlaneList(7).empty());
  // Chest 3 takes its other rewards from the file of chest 4. The coinL entry has an amount of 0
  // and is dropped.
  CHECK(chests.GetAllRewardOtherList(3) == std::vector<std::string>{"gold:100", "DJ_1:1"});
  CHECK(chests.GetAllRewardOtherList(2).empty());
}

TEST_CASE("some portraits and frames are offered from a day on") {
  const ConfigFolder content{
      {"configfile/avatarData.json",
       R"({"a": {"t": 5, "ord": 2, "st": "2019-02-05"}, "b": {"t": 5, "ord": 1, "st": "x"},
                                         "c": {"t": 1, "st": "2030-01-01"}, "d": {"t": 5, "st": "2099-01-01"}})"},
      {"configfile/avatarBoxData.json", R"({"f": {"t": 4, "ord": 3, "st": "2019-02-05", "eui": "glow"},
                                            "g": {"t": 4, "ord": 1}, "h": {"t": 5, "st": "2030-01-01"}})"}};
  OwnAvatarCfgData avatars;
  avatars.LoadConfig();
  const auto scene = SceneObject::Create("clock");
  auto& time = scene->Add<Tarn::TimeManager>();

  const DateTime start(2019, 2, 4, 16, 0, 0);  // midnight in the game's zone
  time.ResetServerTime(start.AddSeconds(-5).ToUnix() * 1000);
  // For portraits the date matters with "t" 5, so "c" is open long before its day, and for frames
  // with "t" 4. The unreadable date of "b" doesn't close it, and an unknown id counts as open.
  CHECK(!avatars.IsOpen("a"));
  CHECK(avatars.IsOpen("c"));
  CHECK(!avatars.IsOpen("d"));
  CHECK(avatars.IsOpen("nobody"));
  CHECK(avatars.GetAllAvatarInfo().size() == 4);
  CHECK(avatars.GetAllAvatarInfo(5).size() == 1);
  CHECK(!avatars.IsBoxOpen("f"));
  CHECK(avatars.GetAllAvatarBoxInfo().size() == 2);

  time.ResetServerTime(start.ToUnix() * 1000);
  // The order follows "ord": "b" with 1 comes before "a" with 2, and likewise "f" with 3 follows
  // "g".
  CHECK(avatars.GetAllAvatarInfo(5)[0]->id == "b");
  CHECK(avatars.GetAllBoxInfo(4)[1]->particle == "glow");
  DestroyNow(scene);
}
