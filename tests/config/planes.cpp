/*
 * Checks the tables about planes: their attributes, how bonuses are added and shown, the catalogue
 * with its order and prices, and the looks and places of the models. Some tables take a JSON text
 * directly; the others read it through LoadConfig() from a ConfigFolder, which therefore has to
 * exist before the call. Much of the checking is about fallbacks, since a plane or field without
 * an entry of its own gets a common value, the first plane's value or a fixed default, depending
 * on the table.
 */
#include "config/planes/PlaneBasePropertyCfgData.h"
#include "config/planes/PlaneEtcInfoCfgData.h"
#include "config/planes/PlaneMiscCfgData.h"
#include "config/planes/PlaneParaRelateRefCfgData.h"
#include "config/planes/PlaneParameterCfgData.h"
#include "config/settings/PlaneCommonAttrCfgData.h"
#include "engine/type/During.h"
#include "engine/type/Error.h"
#include "tests/Heard.h"
#include "tests/config/ConfigFolder.h"
#include "text/LanguageManager.h"

using enum ParameterType;

TEST_CASE("a plane's numbers are the common ones with its offsets") {
  const auto common = New<PlaneCommonAttrCfgData>();
  // Whole-number fields lose their fraction, so 2.5 becomes 2, and a text that is no number counts
  // as 0.
  common->LoadConfig(R"({"Armor": 100, "Agility": 10, "CriticalStrike": 5, "PlaneSpeed": 150, "AgilityAddSpeedParam": 2,
                        "CannonRange": 1500, "BDBGrRangeAdd": 2.5, "MissileSpeed": "x"})");
  CHECK(common->BDBGrRangeAdd == 2);
  CHECK(common->MissileSpeed == 0);
  const PlaneParameter plane(
      101, PlaneNature::Attack,
      {{armor, 20}, {agility, 2}, {totalEnergy, 0.5f}, {cannonRange, 0.1f}, {missileSpeed, 3}, {planeSpeed, 0.5f}});
  // The offsets work in two ways. Agility is added to the common value, 10 + 2 = 12, while speed,
  // range and energy are shares of the basic one: 1500 * 1.1 = 1650 and 154 * 1.5 = 231. The basic
  // speed is already above the common 150 before its own offset counts. Without an offset, as for
  // criticalStrike, both numbers are the same.
  const std::tuple<ParameterType, float, float> cases[] = {
      {armor, 100, 120},
      {totalEnergy, 24, 36},
      {criticalStrike, 0.06f, 0.06f},
      {planeSpeed, 154, 231},
      {cannonRange, 1500, 1650},
      {missileSpeed, 0, 3},
      {agility, 10, 12},
      {none, 0, 0},
  };
  for (const auto& [type, basic, combined] : cases) {
    CHECK(plane.GetBasicAttr(type, common) == doctest::Approx(basic));
    CHECK(plane.GetCombineAttr(type, common) == doctest::Approx(combined));
  }
}

TEST_CASE("unknown planes have the numbers of the first one") {
  PlaneParameterCfgData planes;
  // Before loading there is no first plane to fall back on, so the answer is null.
  CHECK(!planes.GetPlaneParameter(101));
  // Row 8 is no object and makes no plane. In row 9 the key "2" is agility by its number, and the
  // missing "nat" gives Agility as the nature.
  planes.LoadConfig(R"({"7": {"armor": "3", "nat": "Attack"}, "8": 5, "9": {"2": 1.5}})");
  CHECK(planes.GetPlaneParameter(7)->Nature == PlaneNature::Attack);
  CHECK(planes.GetPlaneParameter(9)->Nature == PlaneNature::Agility);
  CHECK(planes.GetAttrValue(9, agility) == 1.5f);
  const Heard heard;
  // Plane 8 gets the armor of plane 7, the first in the file, and the log names the id that was
  // asked for.
  CHECK(planes.GetAttrValue(8, armor) == 3);
  CHECK(heard.Texts == std::vector<std::string>{"飞机没有配置参数,请检核对置文件, 飞机id = 8"});
  // Refused are an id that is no number, a value that is no number, and armor given twice, once by
  // name and once by its number 1.
  for (const char* text : {R"({"x": {}})", R"({"1": {"armor": "x"}})", R"({"1": {"armor": 1, "1": 2}})"}) {
    CHECK_THROWS_AS(PlaneParameterCfgData().LoadConfig(text), FormatError);
  }
}

TEST_CASE("bonuses change an attribute and are shown as its row says") {
  // Columns a to e are the same for the rows built here. The caller gives f to k, which say how
  // bonuses count, and l and m, which say how they are shown.
  const auto row = [](const std::string& adds, const std::string& shows) {
    return R"({"a": "name", "b": 100, "c": "0", "d": 400, "e": 10, )" + adds + ", " + shows + "}";
  };
  PlaneBasePropertyCfgData table;
  Heard heard;
  table.LoadConfig(R"({"armor": )" +
                   row(R"("f": "PerAdd", "g": "None", "h": "PerRedu", "i": "Add", "j": 0, "k": 0)",
                       R"("l": "ShowPer", "m": "ShowVal")") +
                   R"(, "agility": {"a": "x"}, "speed": {}, "planeSpeed": )" +
                   row(R"("f": "Bad", "g": 0, "h": 0, "i": 0, "j": 0, "k": 0)", R"("l": 0, "m": 0)") +
                   R"(, "missileDamage": )" +
                   row(R"("f": 0, "g": 0, "h": 0, "i": 0, "j": 0, "k": 0)", R"("l": "ShowVal", "m": "ShowPer")") + "}");
  // Three rows are bad, but just the incomplete agility row is told. The unknown "speed" and the
  // "Bad" in planeSpeed pass without a message, and missileDamage behind them is still read.
  CHECK(heard.Texts.size() == 1);
  CHECK(heard.Trace == "planeBaseProperty, row agility");
  CHECK(table.GetUpperValue(armor) == 400);
  CHECK(table.GetUpperValue(planeSpeed) == 0);

  // For armor this is 100 + 100 * 0.1 + 5 = 115, and the 9 changes nothing. In the next line the
  // 0.2 is a reduction: 100 - 100 * 0.2 = 80.
  CHECK(table.CalcAttrVal(armor, 100, 0.1f, 5, 0, 9) == doctest::Approx(115));
  CHECK(table.CalcAttrVal(armor, 100, 0, 0, 0.2f, 0) == doctest::Approx(80));
  // Column l decides how a coat's bonus is shown and column m a normal one. The same attribute can
  // thus be a percentage in one place and a plain number, rounded to one decimal, in the other.
  CHECK(table.FormatCoatAddStr(armor, -0.1f) == "-10%");
  CHECK(table.FormatNormalAddStr(armor, -3.46f) == "-3.5");
  CHECK(table.FormatCoatAddStr(missileDamage, 12.5f) == "+12.5");
  CHECK(table.FormatNormalAddStr(missileDamage, 0.25f) == "+25%");
  // Agility has no usable row, so its bonus is shown as a plain number.
  CHECK(table.FormatNormalAddStr(agility, 2) == "+2");
  // The language counts from here on, so the checks that expect a decimal point have to come
  // before this line.
  const During german(LanguageManager::CurrentLanguage, LanguageName::German);
  CHECK(table.FormatCoatAddStr(missileDamage, 12.5f) == "+12,5");
}

TEST_CASE("the catalogue knows which planes follow each other") {
  const ConfigFolder content{{"configfile/planeEtcInfo.json", R"({
      "5": {"cat": "b", "ord": 9, "ulkt": "level", "ulka": 1, "advPri": 30},
      "1": {"cat": "A", "ord": 1, "ulkt": "level", "priTyp": "gold", "pri": 10, "tpm": 2},
      "2": {"cat": "A", "ord": 2, "ulkt": "level", "avl": "gift"},
      "3": {"cat": "S", "ord": 3, "ulkt": "level", "ulka": 7, "epm": 0.5},
      "4": {"cat": "X", "ord": 4, "ulkt": "medal", "ulka": 100},
      "6": {"ord": 5, "avl": "push", "ulkt": "free", "pri": 3}})"}};
  PlaneEtcInfoCfgData planes;
  planes.LoadConfig();
  CHECK(planes.GetBasicPlane() == 5);
  // The order is that of "ord", not of the ids: plane 5 has 9 there and comes last.
  CHECK(planes.GetPlaneList() == std::vector<int>{1, 2, 3, 4, 6, 5});
  CHECK(planes.GetPlaneList(PlaneCategory::A) == std::vector<int>{1, 2});
  const auto plane = planes.GetPlaneEtcInfo(3);
  CHECK(plane->Price.CostType == "none");
  CHECK(plane->TechPriceMult == 1);
  CHECK(plane->EquipPriceMult == 0.5f);
  CHECK(!planes.IsValidPlane(99));
  CHECK(planes.GetPlaneCategory(99) == PlaneCategory::None);

  // The one before is looked for among planes with the same "ulkt", going down by "ord". From
  // plane 3 it is 1, because 2 with its "avl" of gift is passed over; from plane 5 it is 3,
  // because 4 and 6 unlock differently. A plane with none before it, or an unknown one, gives its
  // own id.
  const std::pair<int, int> before[] = {{1, 1}, {3, 1}, {5, 3}, {4, 4}, {6, 6}, {99, 99}};
  for (const auto& [id, previous] : before) CHECK(planes.FindPreSameUnlockTypePlane(id) == previous);
  CHECK(planes.CanAdvanceBuy(1));
  CHECK(!planes.CanAdvanceBuy(4));
  int flag = 5;
  // Flag and cost start with values that differ from the defaults. This shows that plane 4 sets
  // the flag to 0 but leaves the cost alone, while plane 6 overwrites both.
  ResCost cost("keyC", 1);
  planes.GetPurchaseInfo(4, flag, cost);
  CHECK(flag == 0);
  CHECK(cost.CostType == "keyC");
  planes.GetPurchaseInfo(6, flag, cost);
  CHECK(flag == 1);
  CHECK(cost.ToString() == "[Cost: costType=none, costValue=3]");

  // Two planes of the classes, and the basic one for the third place.
  const auto ids = [](const auto& rows) {
    std::vector<int> all;
    for (const auto& row : rows) all.push_back(row->Id);
    return all;
  };
  CHECK(ids(planes.GetPlaneEtcInfoList(PlaneCategory::X, PlaneCategory::S, 3)) == std::vector<int>{5, 4, 3});
  CHECK(planes.GetPlaneEtcInfoList(PlaneCategory::B, PlaneCategory::X, 0).empty());
  // Plane 2 has a 0 at its place in the second list and is left out. The others come in the
  // reverse order of the first list.
  CHECK(ids(planes.GetPlaneEtcInfoList({1, 2, 3}, {1, 0, 1}, 2)) == std::vector<int>{3, 1});
}

TEST_CASE("planes without looks and places of their own have the common ones") {
  PlaneMiscCfgData nothing;
  CHECK(nothing.GetPlaneShadowTexture(1) == "A10");
  CHECK(nothing.GetPlaneDisplayPosition(1) == glm::vec3(1));
  CHECK(nothing.GetHangarPlaneScale(1) == 0);

  // The closing brace and the section planeDisplayPositionDic_Airport are left off on purpose: the
  // text is completed below, once without that section and once with it. An empty section is
  // enough, a missing one makes the whole file fail.
  const std::string sections =
      R"({"planePrefab": {"1": "F15", "x": "F16"}, "planeMaterial": {}, "planeTexture": {"100": 7},
      "planeShadow": {}, "weaponName": {"11": "MissileA"}, "missilePrefab": {"F15": {"MissileA": "MissileB"}, "F16": 1},
      "planeShadowDisplayScale": {"1": 2}, "airportPlaneScale": {}, "hangarPlaneScale": {"0": "50%", "1": 3},
      "planeDisplayPosition": {"0": "0,2,0"}, "planeDisplayRotation": {}, "planeShadowDisplayPosition": {"0": "1,0,2", "1": "0,0.1,0"},
      "planeEngineFlamePosition": {}, "planeEngineFlameScale": {}, "planeShadowPositionDic_Hangar": {},
      "planeShadowScaleDic_Hangar": {}, "planeShadowPositionDic_Airport": {}, "planeShadowScaleDic_Airport": {})";
  {
    const ConfigFolder content{{"configfile/planeMiscCfg.json", sections + "}"}};
    CHECK_THROWS_WITH_AS(PlaneMiscCfgData().LoadConfig(),
                         "planeMiscCfg, planeDisplayPositionDic_Airport is missing, or no JSON object.", FormatError);
  }
  const ConfigFolder content{
      {"configfile/planeMiscCfg.json", sections + R"(, "planeDisplayPositionDic_Airport": {}})"}};
  PlaneMiscCfgData planes;
  planes.LoadConfig();
  // Without a shadow entry the name of the prefab is taken.
  CHECK(planes.GetPlaneShadowTexture(1) == "F15");
  CHECK(planes.GetPlaneTextureName(100) == "7");
  // Substitute missiles are filed under the prefab, not the plane id: 1 leads to F15, and there
  // MissileA becomes MissileB. Where no substitute is found, the name that was asked for comes
  // back.
  CHECK(planes.GetMissilePrefabPathWithPlaneName(1, "MissileA") == "MissileB");
  CHECK(planes.GetMissilePrefabPathWithPlaneName(2, "MissileA") == "MissileA");
  CHECK(!planes.GetWeaponId2Name(12));
  CHECK(planes.GetHangarPlaneScale(1) == 3);
  // Row "0" holds the common value for planes without their own, and "50%" is read as 0.5.
  CHECK(planes.GetHangarPlaneScale(2) == 0.5f);
  CHECK(planes.GetPlaneDisplayPosition(2) == glm::vec3(0, 2, 0));
  // Here the own position is added to the common one instead of replacing it: (1,0,2) + (0,0.1,0).
  CHECK(planes.GetPlaneShadowDisplayPosition(1) == glm::vec3(1, 0.1f, 2));
  CHECK(planes.GetPlaneShadowDisplayScale(2) == glm::vec3(1));
}

TEST_CASE("attributes are measured against 100 where the file says nothing") {
  const ConfigFolder content{{"configfile/planeParaRelateRef.json", R"({"armor": "250"})"}};
  PlaneParaRelateRefCfgData table;
  table.LoadConfig();
  // A number in quotes is as good as a bare one.
  CHECK(table.GetRefVal(armor) == 250);
  CHECK(table.GetRefVal(agility) == 100);
}
