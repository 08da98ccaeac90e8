/*
 * Loads birth points, revive points and terrain limits from JSON texts and checks what their
 * lookups answer, before loading as well as after damaged entries. Revive points are drawn at
 * random, so they are judged by the set that many draws give. A Heard collects the logged messages
 * and is made before the calls whose messages are compared.
 */
#include <doctest/doctest.h>

#include <set>

#include "config/modes/GameMode.h"
#include "config/places/BirthPointCfgData.h"
#include "config/places/RevivePointCfgData.h"
#include "config/places/TerrainBoundaryCfgData.h"
#include "engine/type/Error.h"
#include "tests/Heard.h"

TEST_CASE("battles begin where the file says, as far as it can be read") {
  BirthPointCfgData points;
  const Heard heard;
  // The key "0" is SURVIVAL again, by its number. That is told, its HL list does not count and the
  // BOSS row behind it is not there either, but what was read before stays.
  points.LoadConfig(R"({"SURVIVAL": {"HD": ["(1,2,3)|0,90,0", "4,5,6", "1|2|3", "1,2|x,5,0"], "1": 7},
                        "DUEL": {}, "0": {"HL": []}, "BOSS": {"HD": []}})");
  CHECK(heard.Texts == std::vector<std::string>{"birthPointData, row 0: SURVIVAL comes twice."});
  const auto survival = points.GetBirthPoints(GameMode::SURVIVAL, TerrainName::HD);
  // The two texts without exactly one bar are dropped. In the last one the position "1,2" becomes
  // zero as a whole, while the x costs just its own component.
  REQUIRE(survival->size() == 2);
  CHECK((*survival)[0]->ToString() == "[BirthPoint: position=(1.0, 2.0, 3.0), angle=(0.0, 90.0, 0.0)]");
  CHECK((*survival)[1]->ToString() == "[BirthPoint: position=(0.0, 0.0, 0.0), angle=(0.0, 5.0, 0.0)]");
  CHECK(points.GetBirthPoints(GameMode::SURVIVAL, TerrainName::HM)->empty());
  CHECK(!points.GetBirthPoints(GameMode::SURVIVAL, TerrainName::HL));
  CHECK(!points.GetBirthPoints(GameMode::BOSS, TerrainName::HD));
}

TEST_CASE("planes come back at a good distance from their enemies") {
  // The place of a point is its weight.
  const auto choices = [](const std::string& points, const std::vector<glm::vec3>& enemies) {
    RevivePointCfgData table;
    table.LoadConfig(points);
    std::set<float> chosen;
    for (int i = 0; i < 200; i++) chosen.insert(table.GetRevivePoint(enemies).y);
    return chosen;
  };
  const std::string seven =
      R"(["0,9,0|9", "0,3,0|3", "0,8,0|8", "0,7,0|7", "0,6,0|6", "0,5,0|5", "0,4,0|4", "0,0,0|0"])";
  CHECK(choices(seven, {}) == std::set<float>{5, 6, 7, 8, 9});

  // Of six points only one is near an enemy. It is among the best five, or not, by what its distance makes of its
  // weight.
  const std::tuple<int, int, bool> cases[] = {
      {3299, 9, false}, {3299, -9, true}, {3300, 2, true},  {3800, 1, true},
      {4800, 1, false}, {4800, 2, true},  {6000, 2, false}, {6000, 4, true},
  };
  // The near point has to get ahead of five others of weight 3. At 3299 a weight of -9 does and 9
  // does not, so there the order of weights is turned around. At 3800 a weight of 1 is enough, at
  // 4800 it takes 2, and at 6000 even 2 is too little.
  for (const auto& [distance, weight, isChosen] : cases) {
    CAPTURE(distance);
    const std::string point = "\"" + std::to_string(distance) + ",1,0|" + std::to_string(weight) + "\"";
    const std::string others = R"(["99999,2,0|3", "99999,3,0|3", "99999,4,0|3", "99999,5,0|3", "99999,6,0|3", )";
    CHECK(choices(others + point + "]", {{0, 1, 0}}).contains(1) == isChosen);
  }

  const Heard heard;
  RevivePointCfgData table;
  CHECK(table.GetRevivePoint({}).y == 2000);
  table.LoadConfig(R"(["0,1,0|5", "0,1,0"])");
  CHECK(heard.Texts == std::vector<std::string>{"revivePointData, row 2: \"0,1,0\" is no point like \"1,2,3|5\"."});
  CHECK(table.GetRevivePoint({{1, 2, 3}}).y == 2000);
  CHECK(heard.Texts.back() == "复活位置没有找到 : [\"(1.0, 2.0, 3.0)\"]");
}

TEST_CASE("planes stay inside the terrain") {
  TerrainBoundaryCfgData bounds;
  CHECK(bounds.GetMinHeight(TerrainName::HD) == 0);
  // A distance of exactly 9000 is still inside, and height plays no part in this check. The upper
  // height limit works the other way: 4500 itself is already out.
  CHECK(!bounds.IsOutHorizLimit({9000, 99999, -9000}));
  CHECK(bounds.IsOutHorizLimit({0, 0, -9001}));
  CHECK(bounds.IsOutOfTerrain({0, 4500, 0}));
  // Terrains may be keyed by name or number, so "2" is HL. SkyBoxOffset is no object here and
  // leaves the offset at 0.
  bounds.LoadConfig(R"({"SkyBoxOffset": 3, "MinHeight": {"HD": "50", "2": 70}, "HorizLimit": 100})");
  CHECK(bounds.GetMinHeight(TerrainName::HL) == 70);
  CHECK(bounds.GetSkyboxOffset(TerrainName::HD) == 0);
  CHECK(bounds.IsOutHorizLimit({101, 0, 0}));
  CHECK(bounds.GetMaxHeight() == 4500);
  CHECK_THROWS_WITH_AS(TerrainBoundaryCfgData().LoadConfig(R"({"MinHeight": {"HX": 5}})"),
                       "terrainBoundaryData, MinHeight, row HX: \"HX\" is no TerrainName.", FormatError);
}
