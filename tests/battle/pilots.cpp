#include <doctest/doctest.h>

#include "battle/ai/AILocationWeightCfgData.h"
#include "battle/ai/AIUtilities.h"
#include "battle/ai/AiGradeParamCfgData.h"
#include "battle/ai/moves/AIActionParaCfgData.h"
#include "battle/ai/moves/AIMoveStateParamCfgData.h"
#include "engine/object/Maths.h"
#include "engine/object/Random.h"
#include "engine/type/Error.h"
#include "tests/Heard.h"
#include "tests/config/ConfigFolder.h"

TEST_CASE("pilots see by eighths of the horizon, and lean into turns") {
  const auto viewer = New<SceneObject>();
  viewer->SetPosition({100, 50, 0});
  viewer->SetEuler({30, 90, 0});  // towards x, nose down
  const struct {
    glm::vec3 way;
    int area;
  } places[] = {{{5, 0, -1}, 1}, {{1, 9, -5}, 2}, {{-1, 0, -5}, 3}, {{-5, 0, -1}, 4}, {{-5, 0, 1}, 5},
                {{-1, 0, 5}, 6}, {{1, 0, 5}, 7},  {{5, 0, 1}, 8},   {{0, 70, 0}, 8}};
  for (const auto& place : places) {
    CHECK(AIUtilities::CalcRelativeArea(viewer, viewer->Position() + place.way) == place.area);
  }
  CHECK(AIUtilities::IsInArea(3, 0));
  CHECK(AIUtilities::IsInArea(3, 1 << 3));
  CHECK_FALSE(AIUtilities::IsInArea(3, 1 << 4));

  const struct { float yaw, bank; } turns[] = {{9, 0}, {10.01f, -31}, {40, -45}, {-40, 45}, {-15, 38}};
  for (const auto& turn : turns) {
    INFO(turn.yaw);
    const glm::quat before = Euler(10, 70, 0);
    CHECK(AIUtilities::getRotateZ_new(before, before * Euler(0, turn.yaw, 0)) ==
          doctest::Approx(turn.bank).epsilon(0.01));
  }
}

TEST_CASE("a pilot's next move fits where he is, and comes as often as it weighs") {
  const ConfigFolder tables(
      {{"configfile/aiMoveStateParam.json", R"({
          "near_leftFlee": {"minDis": "min", "maxDis": 500, "minHeight": "min", "maxHeight": "max"},
          "mid_top": {"minDis": 500, "maxDis": "max", "minHeight": 1000, "maxHeight": "max", "area": "1,2"},
          "mid_down": {"minDis": 500, "maxDis": "MAX", "minHeight": "min", "maxHeight": "max", "area": "3,0"},
          "mid_topIn": {"minDis": 500, "minHeight": "min", "maxHeight": "max"},
          "far_rightHorizIn": {"symState": "nowhere"}})"},
       {"configfile/aiMoveStateWeight.json", R"({"near_leftFlee": "1_1", "mid_top": "0_1", "mid_down": "1_3",
          "mid_topIn": "9_9", "far_rightHorizIn": ""})"},
       {"configfile/aiEtcParam.json", R"({"keepDirProb": {"3": 0.9}})"}});
  Heard heard;
  AIMoveStateParamCfgData moves;
  moves.LoadConfig();
  CHECK(heard.Texts.size() == 1);
  CHECK(moves.GetAiKeepDirProb(3) == 0.5f);

  constexpr float kFar = std::numeric_limits<float>::max();
  const auto choose = [&](float distance, int area, float height, int level = 2, AIMoveStateTypes ignored = 0) {
    return moves.GetParamWithout(ignored, level, distance == kFar ? kFar : distance * distance, area, height)->msType;
  };
  CHECK(choose(0, 7, -20) == AIMoveStateType::near_leftFlee);
  CHECK(choose(501, 7, 2000) == AIMoveStateType::mid_down);
  CHECK(choose(kFar, 0, 500) == AIMoveStateType::mid_down);
  CHECK(choose(501, 1, 2000, 1) == AIMoveStateType::mid_down);
  Random::Seed(1);
  int tops = 0;
  for (int i = 0; i < 1000; i++) tops += choose(800, 1, 2000) == AIMoveStateType::mid_top;
  CHECK(tops == doctest::Approx(250).epsilon(0.15));

  // At a level without weights nothing fits.
  CHECK(heard.Texts.size() == 1);
  CHECK(choose(800, 1, 2000, 9) == AIMoveStateType::far_rightHorizIn);
  CHECK(heard.Texts.back() == "选择状态失败");
}

TEST_CASE("what pilots can do stands in tables, and gaps have neighbours") {
  AiGradeParamCfgData grades;
  const std::string columns =
      "attackAiWeight,attackPlayerWeight,groudTargetWeightAdjsut,flipFlopProb,climboutProb,"
      "nearDisACRTProb,nearDisAeroProb,moveAwayFlipFlopProb,gt2MissileProb,gt4MissileProb";
  grades.LoadConfig(R"({"-1": ")" + columns +
                    R"(", "5": "5,0,0,0,0,0,0,0,0,.5", "2": "2,0,0,0,0,0,0,0,0,0", "1": "1,0,0,0,0,0,0,0,0,0"})");
  for (const auto& [level, row] : std::map<int, float>{{0, 1}, {2, 2}, {3, 1}, {9, 5}}) {
    CHECK(grades.GetAiGradeParam(level)->attackAiWeight == row);
  }
  CHECK(grades.GetAiGradeParam(5)->gt4MissileProb == 0.5f);
  CHECK_THROWS_AS(grades.LoadConfig(R"({"-1": "attackAiWeight", "1": "1"})"), FormatError);

  AILocationWeightCfgData places;
  places.LoadConfig(R"({"-1": "500,1500,3000", "1": "1,0.6,0.3", "2": "1,0.6"})");
  CHECK(places.GetCfgWeight(1, 500) == 1);
  CHECK(places.GetCfgWeight(1, 501) == 0.6f);
  CHECK(places.GetCfgWeight(1, 5000) == 0.3f);
  CHECK(places.GetCfgWeight(2, 5000) == 0.6f);
  CHECK(places.GetCfgWeight(3, 100) == 0);

  AIActionParaCfgData pilots;
  pilots.LoadConfig(R"({"11002": "2,4,11|12,0.4,1.5,0.05", "11001": "1,3,9,0,0,0"})");
  CHECK(pilots.GetAIActionPara(11001).searchInterval == std::vector<float>{9});
  const Heard heard;
  CHECK(pilots.GetAIActionPara(7).actionLev == 2);
  CHECK(pilots.GetAIActionPara(7).actionLev == 2);
  CHECK(heard.Texts.size() == 1);
  CHECK_THROWS_AS(pilots.LoadConfig(R"({"11001": "1,3,9,0,0"})"), FormatError);
}
