#include "tests/profiles/Account.h"

#include "core/time/TimeManager.h"
#include "engine/asset/Json.h"
#include "engine/object/Promise.h"
#include "engine/type/Type.h"
#include "local/GameServer.h"
#include "server/calls/Client.h"
#include "server/calls/RPCResultProcesser.h"
#include "server/player/ProfileMgr.h"
#include "tests/core/Fixtures.h"

/// Each level has two tasks.
static std::string Mission(int id, const std::string& category, int levels) {
  const std::string task =
      "type='A1' arg='0' enemyPlaneModel='0' enemyPlaneLev='0' enemyPlaneAmt='0' cbLev='0' mbLev='0'>"
      "<playerCoord/><enemyPlaneCoord/><enemyWarship/><enemyWarshipCoord/></t>";
  std::string mission = "<m id='" + std::to_string(id) + "' open='1'>";
  for (int level = 1; level <= levels; level++) {
    mission += "<l id='" + std::to_string(level) + "' scene='S' planeCategory='" + category + "' maxWM='2' minWM='0'>" +
               "<t id='1' " + task + "<t id='2' " + task + "</l>";
  }
  return mission + "</m>";
}

Account::Account()
    : ConfigFolder{
          {"configfile/appCfg.json", "{}"},
          {"configfile/expData.json", R"({"1": {"exp": 0}, "2": {"exp": 100}})"},
          {"configfile/planeEtcInfo.json", R"({
              "101": {"cat": "B", "ord": 1, "ulkt": "free", "priTyp": "gold", "pri": 1000},
              "102": {"cat": "B", "ord": 2, "ulkt": "level", "ulka": 1, "priTyp": "gold", "pri": 5000},
              "105": {"cat": "A", "ord": 3, "ulkt": "medal", "ulka": 100, "priTyp": "gold", "pri": 1},
              "201": {"cat": "A", "ord": 4, "ulkt": "level", "ulka": 9, "priTyp": "gold", "pri": 1, "advPri": 300},
              "301": {"cat": "S", "avl": "push", "ulkt": "free", "psh": 1, "priTyp": "gold", "pri": 1},
              "302": {"cat": "S", "avl": "push", "ulkt": "free", "psh": 2, "priTyp": "gold", "pri": 1},
              "303": {"cat": "S", "avl": "push", "ulkt": "free", "psh": 3, "priTyp": "gold", "pri": 1},
              "304": {"cat": "S", "avl": "push", "ulkt": "free", "psh": 4, "priTyp": "gold", "pri": 1},
              "305": {"cat": "S", "avl": "push", "ulkt": "free", "psh": 5, "priTyp": "gold", "pri": 900},
              "306": {"cat": "S", "avl": "push", "ulkt": "level", "ulka": 9, "psh": 6, "priTyp": "gold", "pri": 1}})"},
          {"configfile/miscCfg.json", R"({"CrtstalLimitLev": 2, "TeamLimitLev": 2, "TaskLimitLev": 1, "FriendLimitLev": 9,
                                       "RecoveryReputationPerTwoHours": 5})"},
          {"configfile/weaponAttr.json", R"({"11": {}, "12": {}, "13": {}, "21": {}, "42": {}})"},
          {"configfile/weaponPrice.json", R"({"11": {"amt": 1, "val": 0}, "21": {"amt": 1, "val": 0},
                                              "13": {"amt": 10, "typ": "gold", "val": 500}})"},
          {"configfile/repository.json", R"({
              "GMK_1": {"ord": 3, "sel": 50, "usg": 1, "max": 999},
              "DJ_1": {"ord": 1, "sel": 10, "eId": 8, "eDu": 3600},
              "VIP_1": {"ord": 2, "eDu": 86400},
              "Free": {"ord": 4, "sel": -5},
              "DB_1": {"ord": 5, "sel": 2, "ep": "2023-10-10 00:00:00"},
              "DB_2": {"ord": 6, "sel": 2, "ep": "2023-10-20 00:00:00"},
              "DB_3": {"ord": 7, "sel": 2}})"},
          {"configfile/premiumData.json", R"({"7": {"type": "Exp"}, "1": {"type": "Gold"}, "3": {"type": "Attack"}})"},
          {"configfile/goldenHelmetRwd.json", "{}"},
          {"configfile/goldenHelmetTask.json", "{}"},
          {"configfile/goldenHelmetMisc.json", "{}"},
          {"configfile/vipData.json", R"({"vipData": {"1": {"p": "diamond:100", "t": 7}}})"},
          {"configfile/avatarData.json", R"({"1001": {"t": 1}, "1004": {"t": 4},
                                             "1005": {"t": 3, "pt": "diamond", "pv": 50}})"},
          {"configfile/growUp.json", R"({"1": {"rwd": "gold:500"}, "9": {"rwd": "gold:900"}})"},
          {"configfile/equipment.json", R"({
              "maxStar": {"1": 2}, "maxLev": {"101": 1, "102": 1},
              "price": {"10100": "gold:10", "10101": "gold:20", "10200": "gold:30", "10201": "gold:40"}})"},
          {"configfile/techFixedPosTree.json", R"({"1": "1"})"},
          {"configfile/techIdMap.json", R"({"101": "7"})"},
          {"configfile/techPrice.json", R"({"1": {"1": "g:100", "2": "g:200"}})"},
          {"configfile/techPriceDark.json", "{}"},
          {"configfile/technologyLimit.json", R"({"101": {"7": 2}})"},
          {"configfile/techIconName.json", "{}"},
          {"configfile/coatEtc.json", R"({
              "10100": {"plane": 101}, "10101": {"plane": 101, "typ": 1, "priTyp": "diamond", "priVal": 100},
              "10200": {"plane": 102}})"},
          {"configfile/careerTask.json", R"({"BOSS@1": {"stage": 1, "subtask": []}, "DUEL@1": {"stage": 1, "subtask": []},
                                             "DUEL@2": {"stage": 2, "subtask": []}})"},
          {"configfile/careerDisplay.json", "{}"},
          {"configfile/careerStar.json", R"({"1": 0, "2": 3, "3": 9})"},
          {"configfile/achievementData.json", R"({
              "1": {"tag": "SurvivalKill", "cond": 10}, "2": {"tag": "SurvivalKill", "cond": 20},
              "3": {"tag": "VSPoint", "cond": 50}})"},
          {"configfile/storeProp.json", "{}"},
          {"configfile/levelRaceDateLimit.json", R"({
              "open": {"days": 0, "hours": 0, "minutes": 0}, "close": {"days": 2, "hours": 0, "minutes": 0},
              "openX2": {"days": 3, "hours": 0, "minutes": 0}, "closeX2": {"days": 5, "hours": 0, "minutes": 0}})"},
          {"configfile/levelRaceData.json", R"({
              "B": {"open": 1, "level": [{"planes": "1"}, {"planes": "1"}, {"planes": "1"}]},
              "A": {"open": 0, "level": [{"planes": "1"}]}})"},
          {"configfile/levelRaceX2Data.json", "{}"},
          {"configfile/levelRaceDiff.json", R"([{"armor": 0}, {"armor": 1}, {"armor": 2}, {"armor": 3}, {"armor": 4}])"},
          {"configfile/navalBattleUnitData.xml",
           "<r>" + Mission(1, "B", 3) + Mission(2, "B", 1) + Mission(3, "A", 1) + Mission(4, "B", 1) + "</r>"},
          {"configfile/sceneCode.json", "{}"},
          {"configfile/navalBattleRewardData.json", "{}"},
          {"configfile/dailyFFRwd.json", R"([
              {"id": 7, "s": "2022-11-14 00:00:00", "h": 72, "task": []},
              {"id": 7, "s": "2023-11-14 00:00:00", "h": 72, "task": [
                  {"tgt": "VW", "amt": 3, "rwd": "gold:5"}, {"tgt": "VW", "amt": 9, "rwd": "gold:9"}]}])"},
          {"configfile/sumFFRwd.json", "[]"},
          {"configfile/bigFightRwd.json", "[]"},
          {"configfile/dailyConsumeRwd.json", "[]"},
          {"configfile/sumConsumeRwd.json", "[]"},
          {"configfile/dailyRechargeRwd.json", "[]"},
          {"configfile/sumRechargeRwd.json", R"([{"id": 7, "s": "2023-11-14 00:00:00", "h": 72, "task": [
              {"tgt": "CASH", "CNY": 30, "USD": 5, "rwd": "gold:5"}]}])"},
          {"configfile/festivalLoginRwd.json",
           R"([{"id": 7, "s": "2023-11-14", "h": 96, "rwd": ["gold:5", "gold:6,diamond:1"]}])"},
          {"configfile/festivalShareRwd.json", R"([{"id": 7, "s": "2023-11-14", "h": 96, "amt": 2, "rwd": "gold:8"}])"},
          {"configfile/festivalExchange.json", R"([{"id": 7, "s": "2023-11-14", "h": 96, "vc": [
              {"vid": 1, "m": 2, "f": "DB_2:3,DB_3:1", "t": "gold:50"}]}])"},
          {"configfile/dailyPeriodRwd.json", R"([{"id": 1, "s": 12, "h": 2, "rwd": "gold:3"},
                                                {"id": 2, "s": 22, "h": 1.5, "rwd": "gold:4"}])"},
          {"configfile/bulletin.json", R"([{"id": 1, "s": "2023-11-14", "h": 96, "rwd": "gold:9", "hideAfterCheck": 1},
                                          {"id": 2, "s": "2023-11-14", "h": 96}, {"id": 3, "s": "2024-11-14", "h": 96}])"},
          {"configfile/teamCarnival.json", R"({"h": 168, "task": {"1": {"tt": 202, "te": 904, "ta": 2, "rwd": "gold:2"}}})"},
          {"configfile/growFund.json", R"({"h": 168, "tgt_CNY": 30, "tgt_USD": 5, "task": [
              {"tgt": "LEV", "amt": 1, "rwd": "gold:11"}, {"tgt": "LEV", "amt": 2, "rwd": "gold:12"}]})"},
          {"configfile/medalOfHonor.json", R"({"h": 168, "task": {"1": {"ta": 10, "rwd": "gold:7"},
                                                                  "2": {"ta": 50, "rwd": "FJ_101:1"}}})"},
          {"configfile/newBieData.json", R"({"h": 168, "task": {
              "1": {"tt": 102, "targetAmount": "5,10", "reward": "gold", "rewardNum": "1,2"},
              "2": {"tt": 7, "te": 3, "targetAmount": "1,1", "reward": "gold", "rewardNum": "3,4"}}})"},
          {"configfile/newBieSumData.json", R"({"1": {"targetAmount": 1, "reward": "gold", "rewardNum": 50},
                                                "2": {"targetAmount": 9, "reward": "FJ_101", "rewardNum": 1}})"},
          {"configfile/luckyChest.json", R"({
              "1": {"priT": "diamond", "priV": 100, "priV2": 50, "rst": 24, "rwd": 1},
              "2": {"priT": "diamond", "priV": 900, "rst": -1, "rwd": 10}})"},
          {"configfile/luckyChestPlaneProb.json", "{}"},
          {"configfile/luckyChestRwd_2.json", R"({"keyC": {"a": 3}})"},
          {"configfile/luckyChestRwd_4.json", "{}"},
          {"configfile/luckyChestRwd_6.json", "{}"},
          {"configfile/dailyTask.json", R"({"31": {"tt": 4, "te": 1, "ta": 5, "sc": 20, "rwd": "gold:30"}})"},
          {"configfile/dailySignRwd.json", R"([["gold:5", "FJ_304:1"], ["gold:7"]])"},
          {"configfile/scoreBox.json", R"({"1": {"sc": 20, "rwd": "gold:40"}})"},
          {"configfile/goldenHelmetMisc.json", R"({"season": [{"id": 7, "s": "2023-11-01", "d": 70}]})"},
          {"configfile/goldenHelmetRwd.json", R"({"1": {"r1": "gold:5", "r2": "gold:9"}, "2": {"sc": 100, "r1": "gold:5"}})"},
          {"configfile/goldenHelmetTask.json", R"({"1": {"ta": 5}, "2": {"ta": 3, "cd": 1, "tm": 604800},
                                                   "3": {"ta": 1, "tm": 1814400}})"},
          {"configfile/avatarBoxData.json", R"({"1001": {"t": 1}, "2001": {"t": 3},
                                                "3001": {"t": 2, "pt": "gold", "pv": 100}})"},
      },
      player(world.Find("first")) {
  OpenEmptyScene();
  SceneObject::Create("clock")->Add<Tarn::TimeManager>();
  world.Now = [this] { return _now; };
  const auto& methods = NeedType("AsyncJsonRPC").Methods;
  _request = &*std::ranges::find(methods, "JsonRPCParam", &Method::Parameters);
  Replace(*_request, [this](void*, std::span<Value> arguments, Value& result) {
    const auto call = FromValue<JsonRPCParam>(arguments[0]);
    if (!Waiting) {
      result = ToValue(Future<JsonRPCResult>(Ask(call)));
      return true;
    }
    Promise<JsonRPCResult> answer;
    Waiting->push_back([=, this]() mutable { answer.Set(Ask(call)); });
    result = ToValue(Future<JsonRPCResult>(answer));
    return true;
  });
  ProfileMgr::Reset();
  Client::Request("Login");
  Sent.clear();
}
Account::~Account() {
  Replace(*_request, {});
  OpenEmptyScene();
}

JsonRPCResult Account::Ask(const JsonRPCParam& call) {
  if (call.Method != "UpdateUserProfile") Sent.push_back(call.Method + Json::Write(call.Values));
  const JsonRPCResult result =
      Failure ? JsonRPCResult(Failure, "No answer.")
              : JsonRPCResult(Answer(world, player, call.Method, call.Values, call.ReportId).Entries());
  RPCResultProcesser::Process(call, result);
  return result;
}

void Account::Tell(const std::string& key, const Value& value) {
  player.Keys.Set(key, value);
  Client::Request("UpdateUserProfile");
}
void Account::Wait(int seconds) {
  _now += seconds * 1000;
  Client::Request("UpdateUserProfile");
}
