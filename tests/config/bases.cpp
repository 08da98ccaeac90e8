#include "config/bases/BaseGuardBattleCoordCfgData.h"
#include "config/bases/BaseGuardBattleUnitAttrCfgData.h"
#include "config/bases/BaseGuardBattleUnitCfgData.h"
#include "config/bases/LabWeaponAttrCfgData.h"
#include "config/bases/NavalBattleCfgData.h"
#include "config/bases/NavalBattleDramaTxtCfgData.h"
#include "config/bases/NavalBattleUnitCoordCfgData.h"
#include "engine/object/Maths.h"
#include "engine/type/Error.h"
#include "tests/config/ConfigFolder.h"

using Texts = std::vector<std::string>;

TEST_CASE("bases have their units at fixed places") {
  BaseGuardBattleCoordCfgData coords;
  coords.LoadConfig(R"({"203": {"pos": "1,2,3"}, "0203": {"pos": "4,5,6", "rot": "0,90,0"}, "4": {}})");
  CHECK(coords.GetCoord(TerrainName::HL, 3)->Position == glm::vec3(4, 5, 6));
  CHECK(coords.GetCoord(TerrainName::HD, 4)->Angle == glm::vec3(0));
  CHECK(!coords.GetCoord(TerrainName::HD, 3));
  CHECK_THROWS_AS(BaseGuardBattleCoordCfgData().LoadConfig(R"({"1": {"pos": 5}})"), FormatError);

  BaseGuardBattleUnitAttrCfgData attrs;
  attrs.LoadConfig(R"({"7": {"1": 100, "11": 3, "12": 4}, "8": 5})");
  CHECK(attrs.GetAttrDic(7) == AttrMap{{ParameterType::armor, 100}, {ParameterType::none, 4}});
  CHECK(attrs.GetAttrDic(8)->empty());
  CHECK(!attrs.GetAttrDic(9));

  BaseGuardBattleUnitCfgData units;
  units.LoadConfig(R"({"5": {"1": 2}})");
  CHECK(units.GetCfgUnits(5) == std::map<int, int>{{1, 2}});
  const std::tuple<TerrainName, int, int> buildings[] = {
      {TerrainName::HL, 21, 3}, {TerrainName::XS, 12, 2}, {TerrainName::HY, 11, 0}, {TerrainName::HD, 13, 0}};
  for (const auto& [terrain, place, type] : buildings) CHECK(units.GetBuildingType(terrain, place) == type);
}

TEST_CASE("naval missions hunt one class of ships after the other") {
  const auto mission = [](const std::string& id, const std::string& open, const std::string& category) {
    return "<m id='" + id + "' open='" + open + "'><l id='2' scene='S1' planeCategory='" + category +
           "' maxWM='2' minWM='0'><t id='1' type='B2' arg='1.5' enemyPlaneModel='101' enemyPlaneLev='11001' "
           "enemyPlaneAmt='3' cbLev='4' mbLev='5'><playerCoord><c>p1</c></playerCoord><enemyPlaneCoord/>"
           "<enemyWarship><c>DD1</c><c>DD2</c></enemyWarship><enemyWarshipCoord/></t></l></m>";
  };
  const auto files = [&](const std::string& category, const std::string& reward) {
    return ConfigFolder{
        {"configfile/navalBattleUnitData.xml",
         "<r>" + mission("1", "1", "B") + mission("1", "01", "A") + mission("2", "yes", category) + "</r>"},
        {"configfile/sceneCode.json", R"({"S1": "HL"})"},
        {"configfile/navalBattleRewardData.json", reward}};
  };
  NavalBattleCfgData naval;
  {
    const ConfigFolder content = files("S", R"({"1_2_1": {"kill": {"cbExp": "5", "x": 1},
                                                          "task": {"gold": 100, "Gold": "y", "9": "y", "exp": "7"}}})");
    naval.LoadConfig();
  }
  CHECK(naval.MissionCnt() == 3);
  CHECK(naval.GetOpenMissionCnt() == 1);
  CHECK(naval.IsOpen(1));
  CHECK(naval.GetNavalBattleLevelBean(2, 2)->planeCategory == PlaneCategory::S);
  const auto subtask = naval.GetNavalBattleLevelBean(1, 2)->subtaskList[0];
  CHECK(subtask->taskType == NavalBattleSubtaskType::B2);
  CHECK(subtask->taskArg == 1.5f);
  CHECK(subtask->enemyMissileBatteryLev == 5);
  CHECK(subtask->playerCoordList == Texts{"p1"});
  CHECK(subtask->enemyWarshipList == Texts{"DD1", "DD2"});
  CHECK(!naval.GetNavalBattleLevelBean(1, 1));
  CHECK(naval.GetTerrainName(1, 2) == TerrainName::HL);
  CHECK_THROWS_AS(naval.GetTerrainName("S2"), ArgumentError);

  const auto reward = naval.GetNavalBattleRewardBean(1, 2, 1);
  CHECK(reward->cannonBatteryExp == 5);
  REQUIRE(reward->taskRewardList.size() == 2);
  CHECK(reward->taskRewardList[1].rewardAmount == 7);
  CHECK(naval.GetNavalBattleRewardBean(9, 9, 9)->taskRewardList.empty());

  CHECK(naval.GetShipShortCode(6) == "BB");
  CHECK(naval.GetShipShortCode(7) == "");
  const std::tuple<const char*, const char*, const char*> ships[] = {
      {"CL_02", "CL", "Yubari"}, {"BB1", "BB", "Fubuki"}, {"XX", "FF", "Fubuki"}};
  for (const auto& [code, shipClass, model] : ships) {
    CHECK(naval.GetWarshipCode(code) == shipClass);
    CHECK(naval.GetWarshipPrefabName(code) == model);
  }

  const std::tuple<const char*, const char*, const char*> broken[] = {
      {"Q", "{}", "navalBattleUnitData, row 3: The attribute \"planeCategory\" of the element \"l\" can't be \"Q\"."},
      {"S", R"({"1_1_1": {}})", "navalBattleRewardData, row 1_1_1: \"kill\" is missing, or no JSON object."},
  };
  for (const auto& [category, rewards, told] : broken) {
    const ConfigFolder content = files(category, rewards);
    CHECK_THROWS_WITH_AS(NavalBattleCfgData().LoadConfig(), told, FormatError);
  }
}

TEST_CASE("naval battles have places and lines by name") {
  const ConfigFolder content{
      {"configfile/navalBattleUnitCoord.xml",
       "<r><c id='a'><pos>1,2,3</pos><rot>0,90,0</rot></c><c id='a'><pos>4,5,6</pos><rot>0,90,0</rot></c></r>"},
      {"configfile/navalBattleDramaTxt.json", R"({"M1_2_1_3": "2"})"},
      {"configfile/nbDramaTxtKeys.json", R"({"NBDM_2_1_3_2": "Fire", "NBST_2_1_3": "Sink"})"}};
  NavalBattleUnitCoordCfgData coords;
  coords.LoadConfig();
  CHECK(coords.GetCoord("a").position == glm::vec3(4, 5, 6));
  CHECK(coords.GetCoord("a").rotation == Euler(0, 90, 0));
  CHECK(coords.GetCoord("b").rotation == glm::quat(1, 0, 0, 0));

  // Without a language, keys stand for their texts.
  NavalBattleDramaTxtCfgData lines;
  lines.LoadConfig();
  CHECK(lines.GetSubtaskTxt(2, 1, 3) == "Sink");
  CHECK(lines.GetDramaTxt(2, 1, 3) == Texts{"NBDM_2_1_3_1", "Fire"});
  CHECK(lines.GetDramaTxt(1, 1, 1).empty());
}
