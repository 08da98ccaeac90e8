#include <doctest/doctest.h>

#include "core/math/AnimationCurveUtility.h"
#include "core/math/BezierUtils.h"
#include "core/math/EasingUtils.h"
#include "core/math/MathUtil.h"
#include "core/math/RandomGen.h"
#include "core/math/RandomUtils.h"
#include "core/math/Sort.h"
#include "core/math/Threshold.h"
#include "core/math/VectorUtils.h"
#include "engine/object/Maths.h"
#include "engine/object/Random.h"
#include "engine/type/Error.h"
#include "tests/Heard.h"

using doctest::Approx;

// ---------------------------------------------------------------- curves

TEST_CASE("numbers ease between two others, and beyond them") {
  using enum EasingUtils::EaseType;
  // Halfway, a quarter before and behind it: what the well-known equations give for 0..1.
  const std::tuple<EasingUtils::EaseType, double, double, double> cases[] = {
      {easeInQuad, 0.0625, 0.25, 0.5625},
      {easeOutCubic, 0.578125, 0.875, 0.984375},
      {easeInOutQuart, 0.03125, 0.5, 0.96875},
      {easeInQuint, 0.0009765625, 0.03125, 0.2373046875},
      {easeOutSine, 0.3826834, 0.7071068, 0.9238795},
      {easeInExpo, 0.0055242717, 0.03125, 0.1767767},
      {easeInOutCirc, 0.0669873, 0.5, 0.9330127},
      {linear, 0.25, 0.5, 0.75},
      {spring, 0.6633367, 1.0510158, 0.9863451},
      {easeOutBounce, 0.47265625, 0.765625, 0.97265625},
      {easeInBack, -0.0641366, -0.0876975, 0.1825903},
      {easeOutElastic, 0.9116117, 1.015625, 1.0055243},
      {easeInOutElastic, -0.0078125, 0.5, 1.0078125},
  };
  for (const auto& [type, early, middle, late] : cases) {
    CAPTURE(static_cast<int>(type));
    CHECK(EasingUtils::Easing(0, 1, 0.25f, type) == Approx(early));
    CHECK(EasingUtils::Easing(10, 20, 0.5f, type) == Approx(10 + 10 * middle));
    CHECK(EasingUtils::Easing(0, 1, 0.75f, type) == Approx(late));
  }
  CHECK(EasingUtils::Easing(1, 2, 2, easeInQuad) == 5);
  CHECK(EasingUtils::Easing(0, 1024, 0, easeInExpo) == 1);
  CHECK(EasingUtils::Easing(0, 1024, 1, easeOutExpo) == 1023);
  for (const auto type : {linear, spring, easeInElastic, easeOutElastic, easeInOutElastic}) {
    CHECK(EasingUtils::Easing(3, 7, 0, type) == 3);
    CHECK(EasingUtils::Easing(3, 7, 1, type) == 7);
  }
  for (const int unknown : {-1, 32}) {
    CHECK(EasingUtils::Easing(3, 7, 1.5f, static_cast<EasingUtils::EaseType>(unknown)) == 7);
  }

  CHECK(EasingUtils::clerp(350, 10, 0.5f) == 360);
  CHECK(EasingUtils::clerp(10, 350, 0.5f) == 0);
  CHECK(EasingUtils::clerp(10, 30, 0.5f) == 20);
  CHECK(EasingUtils::punch(5, 0) == 0);
  CHECK(EasingUtils::punch(5, 1) == 0);
  CHECK(EasingUtils::punch(8, 0.375f) == Approx(0.594604));
}

/// By many short pieces.
static double MeasuredLength(glm::vec3 p0, glm::vec3 p1, glm::vec3 p2, float t) {
  double length = 0;
  constexpr int pieces = 2000;
  const auto at = [&](int i) { return glm::dvec3(BezierUtils::Bezier2(p0, p1, p2, t * i / pieces)); };
  for (int i = 0; i < pieces; i++) length += glm::distance(at(i), at(i + 1));
  return length;
}

TEST_CASE("curves know their points, directions and lengths") {
  const glm::vec3 a(0, 0, 0), b(1, 1, 0), c(2, 0, 0), d(3, 3, 3);
  CHECK(BezierUtils::Bezier3(a, b, c, d, -1) == a);
  CHECK(BezierUtils::Bezier3(a, b, c, d, 0.5f) == glm::vec3(1.5f, 0.75f, 0.375f));
  CHECK(BezierUtils::Bezier3(a, b, c, d, 2) == d);
  CHECK(Same(BezierUtils::Bezier3Tangent(a, b, c, d, 0), Normal(b)));
  CHECK(BezierUtils::Bezier2(a, b, c, 0.5f) == glm::vec3(1, 0.5f, 0));
  CHECK(Same(BezierUtils::Bezier2Tangent(a, b, c, 0.5f), {1, 0, 0}));
  CHECK(BezierUtils::Bezier2(a, c, c, 0.25f) == glm::vec3(0.5f, 0, 0));
  CHECK(BezierUtils::Bezier2Length(a, b, c, 1) == Approx(2.2956).epsilon(1e-4));

  // Bent, even, slowing down to a stand, turning back, starting from a stand, almost even.
  const glm::vec3 curves[][3] = {{a, b, d}, {a, {1, 0, 0}, c},     {a, {2, 0, 0}, c},    {a, {5, 0, 0}, c},
                                 {a, a, d}, {a, {1, 1e-4f, 0}, c}, {d, {900, -70, 3}, a}};
  for (const auto& [p0, p1, p2] : curves) {
    CAPTURE(p1.x);
    for (const float t : {0.3f, 1.0f}) {
      const float length = BezierUtils::Bezier2Length(p0, p1, p2, t);
      CHECK(length == Approx(MeasuredLength(p0, p1, p2, t)).epsilon(1e-3));
      const float found = BezierUtils::Bezier2InvertLength(p0, p1, p2, 0, length);
      CHECK(BezierUtils::Bezier2Length(p0, p1, p2, found) == Approx(length).epsilon(1e-3));
    }
    CHECK(BezierUtils::Bezier2InvertLength(p0, p1, p2, 0.5f, 1e6f) == Approx(1));
    CHECK(BezierUtils::Bezier2InvertLength(p0, p1, p2, 0.5f, -1) == Approx(0));
  }
}

TEST_CASE("curves of keys are written and read") {
  KeyCurve curve;
  curve.Add({.Time = 0, .Value = 1, .In = 0, .Out = 2});
  curve.Add({.Time = 1, .Value = 0.5f});
  const std::string json =
      R"([{"time":0,"value":1,"outTangent":2,"inTangent":0},{"time":1,"value":0.5,"outTangent":0,"inTangent":0}])";
  CHECK(ToJson(curve) == json);
  CHECK(ToJson(AnimationCurveUtility::FromJson(json).value()) == json);
  CHECK(ToJson({}) == "[]");

  const auto read = AnimationCurveUtility::FromJson(R"([7, {"time":"1","value":2,"outTangent":0,"inTangent":0},
                                                        {"time":1,"value":"x"}])");
  REQUIRE(read);
  REQUIRE(read->Keys.size() == 1);
  CHECK(read->Keys[0].Time == 1);
  CHECK(!AnimationCurveUtility::FromJson("{}"));
  CHECK_THROWS_AS(AnimationCurveUtility::FromJson(R"([{"time":1,"value":null}])"), NullReference);
}

// ---------------------------------------------------------------- geometry

TEST_CASE("angles turn whole circles and keep to an arc") {
  const std::pair<float, float> pruned[] = {{-10, 350}, {-360, 0}, {360, 360}, {370, 10}, {720, 0}, {1000, 280}};
  for (const auto& [angle, result] : pruned) CHECK(MathUtil::PruneAngleTo_0_360(angle) == result);

  const struct {
    float From, To;
    std::vector<std::pair<float, float>> Cases;
  } arcs[] = {
      {30, 90, {{45, 45}, {100, 90}, {250, 30}, {240, 30}, {-20, 30}, {720, 30}}},
      {200, 300, {{30, 300}, {70, 200}, {100, 200}, {350, 300}}},
      {300, 60, {{350, 350}, {20, 20}, {100, 60}, {180, 60}, {200, 300}}},
  };
  for (const auto& [from, to, cases] : arcs) {
    for (const auto& [angle, result] : cases) {
      CAPTURE(angle);
      CHECK(MathUtil::ClampAngle(angle, from, to) == result);
    }
  }
  CHECK(!MathUtil::IsAngleBetween(370, 300, 60));
}

TEST_CASE("vectors turn") {
  CHECK(MathUtil::GetVerticalVec({1, 0}, true) == glm::vec2(0, -1));
  CHECK(MathUtil::GetVerticalVec({1, 0}, false) == glm::vec2(0, 1));
  CHECK(Same(MathUtil::RotateVector2({1, 0}, 90), {0, 1, 0}));
  CHECK(Same(MathUtil::RotateVector3({1, 0, 0}, {0, 0, 1}, 90), {0, 1, 0}));
  CHECK(Same(MathUtil::RotateVector3({1, 2, 3}, {0, 1, 0}, 90), {3, 2, -1}));

  CHECK(VectorUtils::IsValid(glm::vec3(0)));
  CHECK(!VectorUtils::IsValid(glm::vec4(0, 0, 0, NAN)));
  CHECK(!VectorUtils::IsValid(glm::quat(1, INFINITY, 0, 0)));
}

TEST_CASE("a range keeps its ends in order") {
  CHECK(Threshold(5, 2) == Threshold(2, 2));
  const Threshold range(2, 5);
  CHECK(range.ToString() == "(2.0000,5.0000)");
  CHECK((range.InRange(2) && range.InRange(5) && !range.InRange(5.1f)));
  CHECK((range.Clamp(1) == 2 && range.Clamp(3) == 3 && range.Clamp(6) == 5));
  CHECK(range.Progress(0.5f) == -0.5f);
  CHECK((range.Progress01(1) == 0 && range.Progress01(3.5f) == 0.5f && range.Progress01(6) == 1));
  CHECK((Threshold(3, 3).Progress01(3) == 1 && Threshold(3, 3).Progress01(2) == 0));
}

// ---------------------------------------------------------------- chance and order

TEST_CASE("the same seed gives the same numbers as on the server") {
  const std::pair<int, std::array<int, 5>> cases[] = {
      {0, {8, 81, 739, 6662, 59970}},
      {12345, {111113, 26, 244, 2207, 19875}},
      {1234567, {111111, 8, 82, 749, 6753}},
      {-12345, {-111097, -999864, -998766, -988883, -899935}},
  };
  for (const auto& [seed, numbers] : cases) {
    Tarn::RandomGen random(seed);
    for (const int number : numbers) CHECK(random.GetNext() == number);
  }
  Tarn::RandomGen random(12345);
  CHECK(random.GetNext0_100() == 13);
  CHECK(random.GetNext0_1() == 0.26f);
  CHECK(random.GetNext() == 244);
  CHECK(Tarn::RandomGen(-12345).GetNext0_100() == -97);
}

TEST_CASE("items are chosen by weight") {
  const std::vector<std::string> items{"A", "B", "C", "D"};
  const std::vector<float> weights{1, 0, 3, 4};
  Random::Seed(7);
  std::map<std::string, int> counts;
  for (int i = 0; i < 8000; i++) counts[Tarn::RandomUtils::RandomChoose(items, weights, 1, false).at(0)]++;
  CHECK(counts.size() == 3);
  CHECK(counts["A"] == Approx(1000).epsilon(0.1));
  CHECK(counts["C"] == Approx(3000).epsilon(0.1));

  Heard heard;
  CHECK(Tarn::RandomUtils::RandomChoose(items, weights, 0, false).empty());
  CHECK(Tarn::RandomUtils::RandomChoose(items, weights, 9, true).size() == 9);
  CHECK(heard.Texts.empty());
  auto all = Tarn::RandomUtils::RandomChoose(items, {1, 2, 3, 4}, 5, false);
  std::ranges::sort(all);
  CHECK(all == items);
  // Taken from their sum one by one, these leave less than nothing.
  CHECK(Tarn::RandomUtils::RandomChoose(items, {0.1f, 0.1f, 0.5f, 0}, 4, false).size() == 3);
  CHECK(Tarn::RandomUtils::RandomChoose(items, {1, 2}, 1, false).empty());
  CHECK(heard.Texts == std::vector<std::string>{"chooseCnt is too big!", "invalid args!"});
}

TEST_CASE("the quick sort puts the greatest first") {
  const auto less = [](int x, int y) { return x < y; };
  Random::Seed(7);
  for (int size = 0; size < 40; size++) {
    std::vector<int> list(size);
    for (int& item : list) item = Random::Range(0, 20);
    std::vector<int> sorted = list;
    std::ranges::sort(sorted, std::greater());
    Sort::QuikSort(list, less);
    CHECK(list == sorted);
  }

  // Equal items change places, in the same way each time.
  std::vector<std::pair<int, char>> players{{5, 'a'}, {7, 'b'}, {7, 'c'}, {5, 'd'}, {7, 'e'}};
  Sort::QuikSort(players, [](auto& x, auto& y) { return x.first < y.first; });
  const auto order = [&] {
    std::string names;
    for (const auto& [score, name] : players) names += name;
    return names;
  };
  CHECK(order() == "cebad");
  Sort::BubbleSort(players, [](auto& x, auto& y) { return x.first > y.first; });
  CHECK(order() == "adceb");

  std::vector<int> list(100, 1);
  Sort::QuikSort(list, std::less_equal());  // wrong, but it ends
}
