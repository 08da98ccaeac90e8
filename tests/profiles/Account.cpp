#include "tests/profiles/Account.h"

#include "core/time/TimeManager.h"
#include "engine/asset/Json.h"
#include "engine/object/Promise.h"
#include "engine/type/Type.h"
#include "local/GameServer.h"
#include "server/Client.h"
#include "server/ProfileMgr.h"
#include "server/RPCResultProcesser.h"
#include "tests/core/Fixtures.h"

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
          {"configfile/miscCfg.json", R"({"CrtstalLimitLev": 2, "TeamLimitLev": 2, "TaskLimitLev": 1, "FriendLimitLev": 9})"},
          {"configfile/weaponAttr.json", R"({"11": {}, "12": {}, "13": {}, "21": {}})"},
          {"configfile/weaponPrice.json", R"({"11": {"amt": 1, "val": 0}, "21": {"amt": 1, "val": 0},
                                              "13": {"amt": 10, "typ": "gold", "val": 500}})"},
          {"configfile/repository.json", R"({
              "GMK_1": {"ord": 3, "sel": 50, "usg": 1},
              "DJ_1": {"ord": 1, "sel": 10, "eId": 7, "eDu": 3600},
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
          {"configfile/dailyTask.json", R"({"31": {"ta": 5, "sc": 20}})"},
          {"configfile/scoreBox.json", R"({"1": {"sc": 20}})"},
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
    result = ToValue(Future<JsonRPCResult>(Ask(FromValue<JsonRPCParam>(arguments[0]))));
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
  Sent.push_back(call.Method + Json::Write(call.Values));
  const JsonRPCResult result = Failure ? JsonRPCResult(Failure, "No answer.")
                                       : JsonRPCResult(Answer(world, player, call.Method, call.Values).Entries());
  RPCResultProcesser::Process(call, result);
  return result;
}

void Account::Tell(const std::string& key, const Value& value) {
  player.Keys.Set(key, value);
  Client::Request("UpdateUserProfile");
  Sent.pop_back();
}
void Account::Wait(int seconds) {
  _now += seconds * 1000;
  Client::Request("UpdateUserProfile");
  Sent.pop_back();
}
