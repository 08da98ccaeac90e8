/*
 * Checks the tables for what is fitted to a plane, namely technologies, equipment and coats, and
 * the wrappers that turn a player's levels or records into attribute sums. A table is loaded first
 * and then handed to a wrapper, which looks up what applies and adds it up. Levels and stars
 * beyond the tables are part of the cases. Lookups of unknown things mostly give a fallback, often
 * with a message, while a file of the wrong form throws FormatError.
 */
#include "config/refits/CoatAttrCfgData.h"
#include "config/refits/CoatAttrWrapper.h"
#include "config/refits/CoatCfgData.h"
#include "config/refits/EquipmentAttrCfgData.h"
#include "config/refits/EquipmentAttrWrapper.h"
#include "config/refits/EquipmentCfgData.h"
#include "config/refits/TechAttrCfgData.h"
#include "config/refits/TechCfgData.h"
#include "config/refits/TechLimitCfgData.h"
#include "config/refits/TechnologyParaWrapper.h"
#include "engine/type/Error.h"
#include "tests/Heard.h"
#include "tests/config/ConfigFolder.h"

using enum ParameterType;
using Ids = std::vector<int>;

TEST_CASE("technologies add up by their levels") {
  const auto table = New<TechAttrCfgData>();
  table->LoadConfig(R"({"1001": {"1": {"c": 10, "b": "20", "a": 30}, "2": 5}, "1002": {"1": {"1": 5}}, "1003": 7})");
  const Heard heard;
  // Levels count from 1 in the order of the file, not by the names c, b, a. Level 0 gives nothing
  // and a level past the end gives the last value, so 9 is 30. The last case is 20 + 5, and 1003
  // adds nothing because its 7 is no row.
  const std::pair<std::map<int, int>, float> cases[] = {
      {{}, 0}, {{{1001, 0}}, 0}, {{{1001, 1}}, 10}, {{{1001, 9}}, 30}, {{{1001, 2}, {1002, 1}, {1003, 1}}, 25},
  };
  for (const auto& [levels, sum] : cases) CHECK(TechnologyParaWrapper(levels, table).GetAttrOrDefault(armor) == sum);
  CHECK(heard.Texts == std::vector<std::string>{"Technology 1003 is left out: it has no row in techAttr."});
  CHECK(table->GetTechnologyAttr(1002)->ToString() ==
        R"([TechnologyAttr: id=1002, dataList=["[TechnologyPara: techParaType=armor, attrList=[5]]"]])");
}

TEST_CASE("each plane has its technologies on the same tree") {
  // Tree and prices vary between the checks below; the list of ids and the dark prices stay the
  // same.
  const auto files = [](const std::string& tree, const std::string& prices) {
    return ConfigFolder{{"configfile/techFixedPosTree.json", tree},
                        {"configfile/techIdMap.json", R"({"101": "1001,1002,1003"})"},
                        {"configfile/techPrice.json", prices},
                        {"configfile/techPriceDark.json", R"({"2": {"x": "darkCrystal:3", "y": "4"}})"}};
  };
  TechCfgData techs;
  {
    const ConfigFolder content = files(R"({"2": "1", "4": "2,3"})", R"({"1": {"1": "g:100", "2": "x:20"}})");
    techs.LoadConfig();
  }
  // The tree has two rows, but with the positions they depend on it names 1 to 4.
  CHECK(techs.TotalTechNum == 4);
  Heard heard;
  CHECK(techs.GetPrePos(4) == Ids{2, 3});
  // Positions count from 1 along the plane's list, so 3 is its third id. In the other direction 0
  // means that the plane does not have the technology.
  CHECK(techs.GetTechIdOnPosition(101, 3) == 1003);
  CHECK(techs.GetTechPosition(101, 1003) == 3);
  CHECK(techs.GetTechPosition(101, 999) == 0);
  // Technology 1002 is on position 2, and level 0 is the first price of that row. Past the last
  // dark price the answer is free and silent, whereas GetPrice answers null with a message.
  CHECK(techs.GetPrice_Dark(101, 1002, 0)->ToString() == "[Cost: costType=darkCrystal, costValue=3]");
  CHECK(techs.GetPrice_Dark(101, 1002, 2)->IsFree());
  CHECK(heard.Texts.empty());

  // The questions are kept as functions and asked one by one in the loop, so that the last message
  // heard belongs to the question just asked. The fallbacks differ: an unplaced position or a
  // plane without a list gives back the position itself, a position beyond a known list gives 0.
  const std::pair<std::function<bool()>, std::string> unknown[] = {
      {[&] { return techs.GetPrePos(9) == Ids{9}; }, "9 invalid"},
      {[&] { return techs.GetTechIdOnPosition(101, 4) == 0; }, "_pos:4 out "},
      {[&] { return techs.GetTechIdOnPosition(102, 2) == 2; }, "102   not config in tree"},
      {[&] { return techs.GetPlaneTechList(102).empty(); }, "102  not confi technology list!"},
      {[&] { return !techs.GetPrice(101, 1001, 3); }, "pos : 1   leve:3  not config!"},
  };
  for (const auto& [ask, told] : unknown) {
    CHECK(ask());
    CHECK(heard.Texts.back() == told);
  }

  // "1" and "01" are the same position because keys are compared as numbers.
  const std::tuple<const char*, const char*, const char*> broken[] = {
      {R"({"1": "1", "01": "1"})", "{}", "techFixedPosTree, row 01: Position 1 comes twice."},
      {R"({"1": ""})", "{}", "techFixedPosTree, row 1: \"\" is no whole number."},
      {"{}", R"({"3": {"1": "g100"}})", "techPrice, row 3: \"g100\" is no price like \"g:100\"."},
  };
  for (const auto& [tree, prices, told] : broken) {
    const ConfigFolder content = files(tree, prices);
    CHECK_THROWS_WITH_AS(TechCfgData().LoadConfig(), told, FormatError);
  }
}

TEST_CASE("technologies end at a plane's own level") {
  const ConfigFolder content{{"configfile/technologyLimit.json", R"({"101": {"7": 5, "8": 3}, "102": {"7": 2}})"},
                             {"configfile/techIconName.json", R"({"7": "Tech_7"})"}};
  TechLimitCfgData limits;
  limits.LoadConfig();
  CHECK(limits.GetPlaneTechnologyLimit(101).size() == 2);
  CHECK(limits.GetPlaneTechnologyMaxLevel(102, 7) == 2);
  // A technology without a limit for this plane has the highest level 0, not an unlimited one.
  CHECK(limits.GetPlaneTechnologyMaxLevel(102, 8) == 0);
  CHECK(limits.GetTechIconName(7) == "Tech_7");
  const Heard heard;
  // The number itself stands in for a missing icon name, and the gap is told.
  CHECK(limits.GetTechIconName(8) == "8");
  CHECK(heard.Texts == std::vector<std::string>{"Technology 8  not config icon "});
}

TEST_CASE("of equipment the best value up to its star and level counts") {
  const auto table = New<EquipmentAttrCfgData>();
  // A key is made of the equipment, two digits for the star and two for the level: 20102 is
  // equipment 2 with star 1 and level 2. The entries "bad" and "7" have no colon and are skipped.
  table->LoadConfig(R"({"20100": "1:10", "20101": "1:12", "20102": "1:99", "20200": "1:15", "20201": "1:11,2:1,bad,7",
                        "30100": "1:4"})");
  constexpr int kAny = std::numeric_limits<int>::max();  // from a damaged record
  // Star and level are two separate limits. With star 2 and level 1 the 99 does not count,
  // although its star is lower, because it needs level 2; the best that remains is 15, from level
  // 0. The later 11 does not replace it.
  const std::tuple<int, int, AttrMap> cases[] = {{2, 1, {{armor, 15}, {agility, 1}}},
                                                 {2, 0, {{armor, 15}}},
                                                 {1, 1, {{armor, 12}}},
                                                 {0, 5, {}},
                                                 {kAny, kAny, {{armor, 99}, {agility, 1}}}};
  for (const auto& [star, level, attr] : cases) CHECK(table->GetEquipmentTotalAttr(2, star, level) == attr);

  // The keys join plane and equipment, the values are star and level. Plane 101 gets 15 from
  // equipment 2 and 4 from equipment 3; the record of plane 102 does not count.
  const EquipmentRecords records = {{"101@2", {2, 1}}, {"101@3", {1, 0}}, {"102@2", {1, 1}}};
  CHECK(EquipmentAttrWrapper(records).GetEquipmentAttrValue(101, armor, table) == 19);
}

TEST_CASE("equipment has levels within its stars, and a price for each") {
  const std::string limits = R"({"maxStar": {"2": 3}, "maxLev": {"201": 5, "202": 6, "203": 8})";
  {
    const ConfigFolder content{{"configfile/equipment.json", limits + "}"}};
    CHECK_THROWS_WITH_AS(EquipmentCfgData().LoadConfig(), "equipment, price is missing, or no JSON object.",
                         FormatError);
  }
  const ConfigFolder content{{"configfile/equipment.json", limits + R"(, "price": {}})"}};
  EquipmentCfgData equipment;
  equipment.LoadConfig();
  // The highest level is filed under equipment * 100 + star. Star 0 is taken as 1 and star 9 as
  // the highest, 3, so they find 201 and 203. Unknown equipment has level 0.
  const std::tuple<int, int, int> cases[] = {{2, 0, 5}, {2, 2, 6}, {2, 9, 8}, {5, 1, 0}};
  for (const auto& [id, star, level] : cases) CHECK(equipment.GetMaxLevel(id, star) == level);
  CHECK(!equipment.GetEquipmentPrice(101, 2, 1, 0));

  // A fraction is rounded up: 100 * 1.234 is 123.4 and costs 124.
  const std::pair<float, int> prices[] = {{1.5f, 150}, {1.234f, 124}, {1, 100}};
  for (const auto& [factor, price] : prices) CHECK(ResCost(CostType::gold, 100).Times(factor).CostValue == price);
}

TEST_CASE("coats belong to a plane, and some are offered for a time only") {
  const ConfigFolder content{{"configfile/coatEtc.json", R"({
      "1": {"plane": 101, "priVal": 9}, "2": {"plane": 101, "typ": 1, "priTyp": "diamond", "priVal": 300},
      "3": {"plane": 101, "typ": 0}, "4": {"plane": 102, "typ": 2, "s": "2020-01-01 10:00:00", "h": 48},
      "5": {"plane": 102, "typ": 2}})"}};
  CoatCfgData coats;
  coats.LoadConfig();
  CHECK(coats.GetDefaultCoat(101) == 1);
  // Plane 102 has just coats of type 2, so it has no default coat, and 0 says so.
  CHECK(coats.GetDefaultCoat(102) == 0);
  CHECK(coats.GetSuitCoatList(101).size() == 3);
  CHECK(coats.GetCoatEtcInfoByType(CoatType::ForSale)[0]->priceValue == 300);
  // Coat 1 has a "priVal" of 9 but no "priTyp", and costs nothing.
  CHECK(coats.GetCoatEtcInfo(1)->priceValue == 0);
  CHECK(!coats.IsSuitCoat(102, 2));

  // Coat 4 is offered for 48 hours, and both ends belong to that time: one tick earlier or later
  // it is gone. Coat 5 is of the same type but has no start and is not shown; coat 2 is for sale
  // and needs none.
  const DateTime start(2020, 1, 1, 10), end(2020, 1, 3, 10);
  const std::tuple<int, DateTime, bool> cases[] = {
      {4, start, true},  {4, DateTime(start.Ticks - 1), false},
      {4, end, true},    {4, DateTime(end.Ticks + 1), false},
      {5, start, false}, {2, start, true},
  };
  for (const auto& [id, time, visible] : cases) CHECK(coats.GetCoatEtcInfo(id)->IsVisiable(time) == visible);

  const auto bonuses = New<CoatAttrCfgData>();
  // The 7 has no colon and is skipped.
  bonuses->LoadConfig(R"({"0": "2:3", "4": "4:0.02,2:5,7"})");
  CHECK(bonuses->GetCoatAttr(4)->begin()->first == planeSpeed);  // pages list them as the file does
  CHECK(CoatAttrWrapper(4, bonuses).GetAttrOrDefault(agility) == 5);
  // Coat 0 stands for no coat, so the row "0" in the file gives no bonus.
  CHECK(CoatAttrWrapper(0, bonuses).GetAttrOrDefault(agility) == 0);
  CHECK_THROWS_AS(CoatAttrCfgData().LoadConfig("[1]"), FormatError);
}
