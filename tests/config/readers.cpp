/*
 * Pins down how cells of design files are turned into values, and above all what happens to bad
 * ones. The readers differ in how strict they are: some return the caller's default, some log a
 * message and carry on with zero or without the entry, and some throw FormatError. Tables build on
 * these differences, so a reader that changes its way with bad input changes which files still
 * load. The last test covers the rules by which numeric ids and card names are sorted into kinds.
 */
#include <doctest/doctest.h>

#include "config/CfgDataUtils.h"
#include "config/DataUtil.h"
#include "config/ResCost.h"
#include "engine/asset/Json.h"
#include "tests/Heard.h"

TEST_CASE("fields of design files are read by type, with a default") {
  const Value row = Json::Parse(R"({"whole": 7, "real": 7.0, "half": 7.5, "text": " 7 ", "yes": true, "big": 3000000000,
                                    "null": null, "point": "1.5", "list": [1, "2", 3.5, "x", 4], "object": {}})");
  // A number counts as whole by its value, so 7.0 and the text " 7 " are fine. 7.5 is not cut down
  // but gives the default, and so does 3000000000, which is beyond the range of int and needs
  // TryGetLong.
  const std::pair<const char*, int> integers[] = {{"whole", 7}, {"real", 7},  {"text", 7},  {"half", -1},  {"yes", -1},
                                                  {"big", -1},  {"null", -1}, {"list", -1}, {"absent", -1}};
  for (const auto& [key, number] : integers) CHECK_MESSAGE(DataUtil::TryGetInt(row, key, -1) == number, key);
  CHECK(DataUtil::TryGetLong(row, "big", -1) == 3000000000);
  CHECK(DataUtil::TryGetFloat(row, "point", -1) == 1.5f);
  CHECK(DataUtil::TryGetFloat(row, "whole", -1) == 7);
  CHECK(DataUtil::TryGetDouble(row, "half", -1) == 7.5);
  CHECK(DataUtil::TryGetString(row, "whole", "-") == "7");
  // A boolean becomes text with a capital letter.
  CHECK(DataUtil::TryGetString(row, "yes", "-") == "True");
  CHECK(DataUtil::TryGetString(row, "null", "-") == "-");
  CHECK(DataUtil::TryGetDictionary(row, "object"));
  CHECK(!DataUtil::TryGetDictionary(row, "list"));
  CHECK(!DataUtil::TryGetList(row, "object"));
  // Without a row at all, lists answer null but numbers throw, even though a default was given.
  CHECK(!DataUtil::TryGetList({}, "list"));
  CHECK_THROWS_AS(DataUtil::TryGetInt({}, "whole", -1), NullReference);

  const Heard heard;
  // 3.5 and "x" are left out and the rest keeps its order; one message covers both.
  CHECK(DataUtil::TryGetIntList(row, "list") == std::vector<int>{1, 2, 4});
  CHECK(heard.Texts.size() == 1);
}

TEST_CASE("enumerators are read in any letter case, and bad ones are told or refused") {
  const Value row = Json::Parse(R"({"cost": " GOLD", "number": 3, "bad": "silver", "null": null})");
  CHECK(DataUtil::TryGetCostType(row, "cost", CostType::none) == CostType::gold);
  CHECK(DataUtil::TryGetCostType(row, "absent", CostType::keyC) == CostType::keyC);
  CHECK_THROWS_AS(DataUtil::TryGetCostType(row, "bad", CostType::none), FormatError);
  // A number is taken as it is, even if no enumerator has it.
  CHECK(DataUtil::ParseCostType("42") == static_cast<CostType>(42));
  CHECK(DataUtil::ParseCostTypeList("gold,Diamond", ',') == std::vector{CostType::gold, CostType::diamond});
  // The comma at the end makes an empty last entry, which is no enumerator.
  CHECK_THROWS_AS(DataUtil::ParseCostTypeList("gold,", ','), FormatError);

  const Heard heard;
  // Unlike TryGetCostType, TryGetEnum does not throw on a bad name: it logs and gives none. An
  // absent field is no mistake and stays silent, but an explicit null is told.
  CHECK(DataUtil::TryGetEnum<CostType>(row, "number") == CostType::powerFragment);
  CHECK(DataUtil::TryGetEnum<CostType>(row, "absent") == CostType::none);
  CHECK(heard.Texts.empty());
  CHECK(DataUtil::TryGetEnum<CostType>(row, "bad") == CostType::none);
  CHECK(DataUtil::TryGetEnum<CostType>(row, "null") == CostType::none);
  CHECK(heard.Texts.size() == 2);
}

TEST_CASE("lists and percentages are strict") {
  CHECK(DataUtil::ParseIntList("1, 2,3", ',') == std::vector<int>{1, 2, 3});
  CHECK(DataUtil::ParseFloatList("1.5|-2", '|') == std::vector<float>{1.5f, -2});
  // Splitting an empty text gives one empty entry, not an empty list. That is why ParseIntList
  // refuses "" below.
  CHECK(DataUtil::ParseStringList("", ',') == std::vector<std::string>{""});
  for (const char* text : {"", "1,,2", "1,x", "1.5"}) CHECK_THROWS_AS(DataUtil::ParseIntList(text, ','), FormatError);

  // What stands before the percent sign is divided by 100 and what follows is dropped, so "5%0" is
  // 0.05 and not 0.5. An empty text is 0, but a percent sign with nothing before it is refused.
  const std::pair<const char*, float> numbers[] = {{"", 0}, {"50%", 0.5f}, {"5%0", 0.05f}, {"0.25", 0.25f}};
  for (const auto& [text, number] : numbers) CHECK(DataUtil::ParseFloat(text) == number);
  CHECK_THROWS_AS(DataUtil::ParseFloat("half"), FormatError);
  CHECK_THROWS_AS(DataUtil::ParseFloat("%"), FormatError);
}

TEST_CASE("vectors, resources and costs make the best of a bad text") {
  const Heard heard;
  // Outer parentheses may be missing or doubled, and a fourth component is ignored.
  for (const char* text : {"(1,2,3)", "1,2,3", "((1,2,3))", "1,2,3,4"}) {
    CHECK(DataUtil::ParseVector3(text) == glm::vec3(1, 2, 3));
  }
  CHECK(DataUtil::ParseVector2("(0.5,-1)") == glm::vec2(0.5f, -1));
  CHECK(heard.Texts.empty());
  // One bad component makes the whole vector zero. The blank before the parenthesis is enough to
  // spoil the text too.
  for (const char* text : {"1,2", "", "(", " (1,2,3)", "1,2,x"}) {
    CHECK(DataUtil::ParseVector3(text) == glm::vec3(0));
    CHECK(heard.Texts.back() == "ParseVector3 error :" + std::string(text));
  }

  const auto resources = DataUtil::ParseActivityResList("a:1,b:x,", ',', ':');
  REQUIRE(resources.size() == 2);
  CHECK(resources[0].ToString() == "a:1");
  CHECK(resources[1].ToString() == "b:0");
  // Five messages come from the vectors above and two from this list: the x, which counts as 0,
  // and the empty entry at the end, which is left out.
  CHECK(heard.Texts.size() == 7);

  CHECK(!CfgDataUtils::ParseReward(""));
  // An entry without an amount or with a bad one is dropped, while a third part is ignored. The id
  // keeps its leading blank.
  const auto rewards = CfgDataUtils::ParseReward("gold:1,bad,coinF:x, diamond:2:3").value();
  REQUIRE(rewards.size() == 2);
  CHECK(rewards[1].id == " diamond");
  CHECK(rewards[1].amt == 2);

  // Costs treat a third part differently from rewards: "gold:1:2" keeps its type but costs 0.
  // Without a colon the type is lost as well. Whatever the type, a value of 0 is free.
  const std::tuple<const char*, const char*, int> costs[] = {{"diamond:50", "diamond", 50},
                                                             {"gold:1:2", "gold", 0},
                                                             {"gold:x", "gold", 0},
                                                             {"gold", "none", 0},
                                                             {"", "none", 0}};
  for (const auto& [text, type, value] : costs) {
    const ResCost cost = ResCost::FromString(text);
    CHECK(cost.CostType == type);
    CHECK(cost.CostValue == value);
    CHECK(cost.IsFree() == (value == 0));
  }
  CHECK(DataUtil::ToString(ToValue(ResCost())) == "ResCost");
  CHECK(ResCost(CostType::gold, 5).ToString() == "[Cost: costType=gold, costValue=5]");
}

TEST_CASE("ids say what they are") {
  // The ids are taken on both sides of the borders: 19 is still a missile and 20 a cannon, 49 is a
  // decoy and 50 a cannon again.
  const std::pair<int, WeaponType> weapons[] = {{-5, WeaponType::Missile}, {19, WeaponType::Missile},
                                                {20, WeaponType::Cannon},  {30, WeaponType::MissileGr},
                                                {49, WeaponType::Decoy},   {50, WeaponType::Cannon}};
  for (const auto& [id, type] : weapons) CHECK(CfgDataUtils::GetWeaponType(id) == type);
  for (const int id : {1, 2, 3, 4}) CHECK(CfgDataUtils::EquipmentType2Id(CfgDataUtils::Id2EquipmentType(id)) == id);
  // Ids and types match both ways from 1 to 4. Outside of that an unknown id becomes Engine, and
  // an unknown type becomes 0.
  CHECK(CfgDataUtils::Id2EquipmentType(5) == EquipmentType::Engine);
  CHECK(CfgDataUtils::EquipmentType2Id(static_cast<EquipmentType>(7)) == 0);

  const Heard heard;
  CHECK(CfgDataUtils::ParamId2Type(204) == ParameterType::o_DZGR);
  CHECK(heard.Texts.empty());
  CHECK(CfgDataUtils::ParamId2Type(11) == ParameterType::none);
  CHECK(heard.Texts == std::vector<std::string>{"ParamId2Type 转换错误, paramId :11"});

  // Digits have to follow the capital S up to the end, and at least one of them; a letter may
  // stand before the S.
  for (const char* card : {"S12", "AS3"}) CHECK(CfgDataUtils::IsSeasonCardPrefix(card));
  for (const char* other : {"S", "S1a", "s12", "12", ""}) CHECK(!CfgDataUtils::IsSeasonCardPrefix(other));
}
