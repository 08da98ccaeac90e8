#include "activities/SeasonProfile.h"
#include "battle/flow/rewards/BattleResultCalcSimulator.h"
#include "battle/flow/status/BattleStatus_Survival.h"
#include "config/modes/CareerTask.h"
#include "config/modes/GameMode.h"
#include "core/Identifys.h"
#include "core/time/TimeManager.h"
#include "engine/asset/Json.h"
#include "engine/asset/StoredFile.h"
#include "engine/object/Clock.h"
#include "engine/object/Frame.h"
#include "platform/GAHelper.h"
#include "platform/GameAnalysis.h"
#include "platform/ads/Ad.h"
#include "platform/sdk/Analytics.h"
#include "server/player/ProfileMgr.h"
#include "server/player/UserProfile.h"
#include "tests/config/ConfigFolder.h"
#include "tests/config/GameTables.h"
#include "tests/core/Fixtures.h"

using namespace GA;

namespace {

/// Keeps what the game reports.
struct ReportsHeard : Analytics {
  std::vector<std::string> Lines;
  std::vector<std::string> Take() { return std::exchange(Lines, {}); }

 protected:
  void Send(const Dictionary& message) override { Lines.push_back(Json::Write(message)); }
};

std::string Shipped(const std::string& file) { return ReadFile(GameTables::Content() / "encrypted" / file); }

}  // namespace

TEST_CASE("what players do is reported in the words of the game's makers") {
  const OwnFolder folder;
  OpenEmptyScene();
  const ConfigFolder content{
      {"configfile/iapData.json", Shipped("configfile/iapData.json")},
      {"configfile/weaponPrice.json", Shipped("configfile/weaponPrice.json")},
      {"configfile/survivalModeData.json", R"([{"gold": 70, "npc": "11001x1"}])"},
      {"configfile/premiumData.json", R"({"2": {"type": "Gold", "affect": 2}})"},
      {"configfile/expData.json", R"({"6": {"exp": 0, "p1": 100}})"},
      {"configfile/aiPlaneBonus.json", "{}"},
      {"configfile/miscCfg.json", "{}"},
      {"scriptableconfig/ProductIdData.settings.json", Shipped("scriptableconfig/ProductIdData.settings.json")},
      {"scriptableconfig/GameAnalysName.settings.json", Shipped("scriptableconfig/GameAnalysName.settings.json")}};
  const auto heard = New<ReportsHeard>();
  const auto before = std::exchange(Analytics::Inst(), heard);
  using Lines = std::vector<std::string>;

  // Nothing is said of somebody who has not logged in.
  GameAnalysis::OnCustomEvent("A", 1);
  CHECK(heard->Take() == Lines());
  Identifys::SetUserId("secret");
  GameAnalysis::Login();
  for (const std::string& line : heard->Take()) CHECK(line.find("secret") == line.npos);

  const auto player = UserProfile::Inst();
  player->Level = 6;
  player->Gold = 1001;
  player->TotalDiamond = 1000;
  ProfileMgr::Get<SeasonProfile>()->SeasonVSPoint = 8001;
  const std::string bands =
      R"(,"等级区间":"6-10","钻石区间":"0-1000","金币区间":"1001-2000","勋章区间":"8000-2147483647"}})";
  const auto event = [&](const std::string& name, const std::string& parameters) {
    return R"({"event":")" + name + R"(","parameters":{)" + parameters;
  };

  GameAnalysis::GA_PurchaseStoreItem({"diamond", 50}, "GMK_1");
  CHECK(heard->Take() == Lines{R"({"purchase":"购买个人改名卡","count":1,"diamonds":50})",
                               event("消耗虚拟币钻石", R"("细节":"购买商品改名卡","数量":50)") + bands});
  GameAnalysis::GA_PurchaseWeapon({"gold", 0}, 11);  // for nothing
  CHECK(heard->Take() == Lines{event("购买武器", R"("参数":"AAM-09X 烙铁")") + bands});
  GameAnalysis::GiveData("keyC", 2, "签到");
  GameAnalysis::GiveData("coinF", 2, "签到");  // is not counted
  CHECK(heard->Take() == Lines{event("奖励宝箱钥匙", R"("来源":"签到","签到":2)") + bands});
  GameAnalysis::RecordSurvival({{"wave", 1}, {"gold", 5}});
  CHECK(heard->Take() == Lines{event("单人-生存模式", R"("1波次,胜率":"胜利"}})"),
                               event("单人-生存模式", R"("2波次,胜率":"失败"}})"),
                               event("奖励金币", R"("单人-生存模式奖励":5)") + bands});
  GameAnalysis::RecordSurvival({{"wave", 40}});
  CHECK(heard->Take().size() == 40);  // there is no further wave to fail in

  // What the mode itself has given, whatever boosts and the day's limit make of it.
  Tarn::TimeManager::InstAC();
  const auto battle = New<BattleStatus_Survival>();
  battle->wave = 1;
  battle->premiumList = {2};
  CHECK(BattleResultCalcSimulator::CalcBattleResult_Offline(battle)->GetInt("gold") == 100);
  CHECK(heard->Take().back() == event("奖励金币", R"("单人-生存模式奖励":70)") + bands);

  // The service takes a payment's success only some time after its request.
  GameAnalysis::ChargeRequest("order", "com.game.pack100");
  GameAnalysis::ChargeSuccess("order");
  GameAnalysis::ChargeSuccess("never requested");
  const auto charge = heard->Take();
  REQUIRE(charge.size() == 3);
  CHECK(
      charge[0] ==
      R"-({"charge":"order","product":"一捧钻石(6元)","price":6,"currency":"CNY","diamonds":60,"payment":"GooglePlay"})-");
  for (int i = 0; i < 40; i++) Frame::Step(0.1);
  CHECK(heard->Take() == Lines());
  for (int i = 0; i < 30; i++) Frame::Step(0.1);
  CHECK(heard->Take() == Lines{R"({"charged":"order"})"});
  Analytics::Inst() = before;

  // What things are called; those without a name go by their key.
  const std::pair<std::string, std::string> names[] = {
      {GAHelper::GetGameModeName(GameMode::LEVEL_RACE), "死亡竞赛"},
      {GAHelper::GetGameModeName(GameMode::REALTIME_VER_3V3), "REALTIME_VER_3V3"},
      {GAHelper::GetCoatName(1), "标准涂装"},
      {GAHelper::GetBoxName(4), "十连抽史诗宝箱"},
      {GAHelper::GetBoxName(7), "单抽"},
      {GAHelper::GetDailyCommonTaskName(1045), "排位粉碎者"},
      {GAHelper::GetDailyCommonTaskName(40), "每日分享"},
      {GAHelper::GetBossName(13), "黑暗军士"},
      {GAHelper::GetBossName(38), "黑暗上将"},
      {GAHelper::GetComSumName("UTC", 5), "升级科技5次"},
  };
  for (const auto& [name, expected] : names) CHECK(name == expected);
}

TEST_CASE("who shows advertisements hears whom to reward, but not how he logs in") {
  struct Advert : VideoAd {
    void PlayAd() override {}
    bool IsAdAvailable() const override { return false; }
    void RequestAd() override {}
  };
  const OwnFolder folder;
  const auto heardOf = [](const char* user) {
    Identifys::SetUserId(user);
    return New<Advert>()->UserId();
  };
  const std::string eve = heardOf("secret");
  CHECK(eve.find("secret") == eve.npos);
  CHECK(eve.ends_with(":Global"));
  CHECK(heardOf("another") != eve);
  CHECK(heardOf("secret") == eve);
}
