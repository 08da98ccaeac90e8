#include "engine/object/Maths.h"

#include <doctest/doctest.h>

#include "engine/object/Ease.h"
#include "engine/object/KeyCurve.h"
#include "engine/object/Random.h"
#include "engine/type/Type.h"

static constexpr float kInfinity = std::numeric_limits<float>::infinity();

static void CheckNear(glm::vec3 a, glm::vec3 b) {
  CAPTURE(Value(a).Text());
  CAPTURE(Value(b).Text());
  CHECK(glm::distance(a, b) < 1e-3f);
}

TEST_CASE("Euler angles turn about z, then x, then y, and read back within a circle") {
  CheckNear(Euler(0, 90, 0) * glm::vec3(0, 0, 1), {1, 0, 0});
  CheckNear(Euler(90, 0, 0) * glm::vec3(0, 0, 1), {0, -1, 0});
  CheckNear(Euler(0, 0, 90) * glm::vec3(1, 0, 0), {0, 1, 0});
  CheckNear(Euler(90, 90, 90) * glm::vec3(1, 0, 0), {1, 0, 0});

  const std::pair<glm::vec3, glm::vec3> cases[] = {
      {{0, 0, 0}, {0, 0, 0}},           {{30, 40, 50}, {30, 40, 50}},
      {{-10, 370, -720}, {350, 10, 0}}, {{100, 0, 0}, {80, 180, 180}},  // over the top
      {{90, 30, 20}, {90, 10, 0}},  // straight down: only one of y and z can be told
      {{-90, 30, 20}, {270, 50, 0}},    {{89.5f, 30, 20}, {89.5f, 30, 20}},
  };
  for (const auto& [degrees, expected] : cases) {
    const glm::vec3 read = EulerOf(Euler(degrees));
    CheckNear(read, expected);
    for (int i = 0; i < 3; i++) CHECK((read[i] >= 0 && read[i] < 360 && !std::signbit(read[i])));
  }
}

TEST_CASE("looking along a direction has an answer for every direction") {
  struct Case {
    glm::vec3 direction, up, forward, upward;
  };
  const Case cases[] = {
      {{3, 0, 0}, {0, 1, 0}, {1, 0, 0}, {0, 1, 0}},
      {{0, 1, 1}, {0, 1, 0}, {0, 0.70711f, 0.70711f}, {0, 0.70711f, -0.70711f}},
      {{0, 0, 0}, {0, 1, 0}, {0, 0, 1}, {0, 1, 0}},
      {{0, 2, 0}, {0, 1, 0}, {0, 1, 0}, {0, 0, -1}},
      {{0, -2, 0}, {0, 1, 0}, {0, -1, 0}, {0, 0, 1}},
      {{0, 0, 1}, {0, 0, 1}, {0, 0, 1}, {0, 1, 0}},
      {{0, 0, -1}, {0, 0, 1}, {0, 0, -1}, {0, 1, 0}},
      {{1e-4f, 0, -1}, {1e-4f, 0, -1}, {1e-4f, 0, -1}, {0, 1, 0}},
  };
  for (const Case& test : cases) {
    const glm::quat turn = LookRotation(test.direction, test.up);
    CheckNear(turn * glm::vec3(0, 0, 1), test.forward);
    CheckNear(turn * glm::vec3(0, 1, 0), test.upward);
  }
}

TEST_CASE("angles between directions, rotations and numbers") {
  const std::tuple<glm::vec3, glm::vec3, float> vectors[] = {
      {{1, 0, 0}, {0, 5, 0}, 90}, {{1, 2, 3}, {-2, -4, -6}, 180},    {{1, 2, 3}, {10, 20, 30}, 0},
      {{0, 0, 0}, {0, 5, 0}, 0},  {{1e-9f, 0, 0}, {0, 1e-9f, 0}, 0}, {{0, 0, 1}, {1.7453e-4f, 0, 1}, 0.01f},
  };
  for (const auto& [a, b, expected] : vectors) CHECK(Angle(a, b) == doctest::Approx(expected).epsilon(1e-4));

  const std::tuple<float, float, float> angles[] = {
      {10, 350, -20}, {350, 10, 20}, {0, 180, 180}, {180, 0, 180},
      {0, -180, 180}, {0, 900, 180}, {-725, 5, 10}, {7, 7, 0},
  };
  for (const auto& [a, b, expected] : angles) CHECK(DeltaAngle(a, b) == expected);
  CHECK(LerpAngle(350, 20, 0.5f) == 365);
  CHECK(LerpAngle(350, 20, 2) == 380);

  const glm::quat a = Euler(0, 10, 0), b = Euler(0, 50, 0);
  CHECK(Angle(a, -b) == doctest::Approx(40));
  CHECK(Angle(a, a) == 0);
  for (const glm::quat& to : {b, -b}) {  // the same rotation
    CheckNear(EulerOf(RotateTowards(a, to, 10)), {0, 20, 0});
    CheckNear(EulerOf(RotateTowards(a, to, 90)), {0, 50, 0});
    CheckNear(EulerOf(Slerp(a, to, 0.25f)), {0, 20, 0});
    CheckNear(EulerOf(Lerp(a, to, 0.5f)), {0, 30, 0});
    CheckNear(EulerOf(Lerp(a, to, -1)), {0, 10, 0});
  }
  CHECK(RotateTowards(a, a, 0) == a);
}

TEST_CASE("numbers and vectors that are equal but for rounding") {
  CHECK(Approximately(1000000, 1000000.5f));
  CHECK(!Approximately(1, 1.00001f));
  CHECK(Approximately(0, 1e-45f));
  CHECK(!Approximately(0, 1e-40f));
  CHECK(Same({1, 2, 3}, {1, 2, 3.000001f}));
  CHECK(!Same({1, 2, 3}, {1, 2, 3.0001f}));
  CHECK(Normal({0, 1e-5f, 0}) == glm::vec3(0));
  CHECK(Normal({0, 1e-4f, 0}) == glm::vec3(0, 1, 0));
}

TEST_CASE("a curve goes smoothly through its keys") {
  KeyCurve curve;
  CHECK(curve.At(5) == 0);
  curve.Add({1, 1, 0, 0});
  CHECK(curve.At(-5) == 1);
  curve.Add({3, 2, 0, kInfinity});
  curve.Add({0, 0, 2, 2});
  curve.Add({4, 8, 0, 0});
  const std::pair<float, float> cases[] = {
      {-1, 0}, {0, 0}, {0.25f, 0.4375f}, {0.5f, 0.75f}, {1, 1}, {2, 1.5f}, {3, 2}, {3.9f, 2}, {4, 8}, {9, 8},
  };
  for (const auto& [time, value] : cases) CHECK(curve.At(time) == doctest::Approx(value));
}

TEST_CASE("easing equations") {
  for (const auto& [name, number] : EnumOf<Ease>().Enumerators) {
    CAPTURE(name);
    const auto ease = static_cast<Ease>(number);
    CHECK(Eased(ease, 0) == 0);
    CHECK(Eased(ease, 1) == 1);
    float widest = 0;
    for (float t = 0; t < 1; t += 0.001f) widest = std::max(widest, std::abs(Eased(ease, t + 0.001f) - Eased(ease, t)));
    CHECK(widest < 0.05f);  // no jumps
  }
  const std::tuple<Ease, float, float> cases[] = {
      {Ease::Linear, 0.3f, 0.3f},
      {Ease::InSine, 0.5f, 0.292893f},
      {Ease::OutQuad, 0.25f, 0.4375f},
      {Ease::InOutCubic, 0.25f, 0.0625f},
      {Ease::OutQuart, 0.5f, 0.9375f},
      {Ease::InQuint, 0.5f, 0.03125f},
      {Ease::OutExpo, 0.5f, 0.96875f},
      {Ease::InOutCirc, 0.25f, 0.0669873f},
      {Ease::InBack, 0.5f, -0.0876975f},
      {Ease::OutBack, 0.5f, 1.0876975f},
      {Ease::InOutBack, 0.25f, -0.0996818f},
      {Ease::OutElastic, 0.1f, 1.25f},
      {Ease::InOutElastic, 0.25f, 0.0119695f},
      {Ease::OutBounce, 0.2f, 0.3025f},
      {Ease::OutBounce, 0.6f, 0.7725f},
      {Ease::InBounce, 0.2f, 0.06f},
      {Ease::InOutBounce, 0.9f, 0.97f},
      {static_cast<Ease>(255), 0.3f, 0.3f},
  };
  for (const auto& [ease, t, expected] : cases) {
    CAPTURE(EnumName(ease));
    CHECK(Eased(ease, t) == doctest::Approx(expected).epsilon(1e-4));
  }
}

TEST_CASE("random numbers reach both ends that are included, and repeat with their seed") {
  Random random(5), same(5), other(6);
  std::map<int, int> seen;
  for (int i = 0; i < 6000; i++) seen[random.Next(-3, 3)]++;
  CHECK(seen.size() == 6);
  for (const auto& [number, count] : seen) {
    CHECK((number >= -3 && number < 3));
    CHECK(std::abs(count - 1000) < 150);
  }
  std::vector<int> first, second, third;
  for (int i = 0; i < 6000; i++) same.Next(-3, 3);
  for (int i = 0; i < 9; i++) {
    first.push_back(random.Next(0, 1000));
    second.push_back(same.Next(0, 1000));
    third.push_back(other.Next(0, 1000));
  }
  CHECK(first == second);
  CHECK(first != third);
  CHECK(random.Next(4, 4) == 4);
  CHECK(random.Next(std::numeric_limits<int>::min(), std::numeric_limits<int>::max()) != random.Next(0, 9));

  std::vector<float> numbers(10000);
  for (float& number : numbers) number = random.Next(-1.0f, 3.0f);
  const auto [least, most] = std::ranges::minmax(numbers);
  CHECK(least >= -1);
  CHECK(least < -0.99f);
  CHECK(most <= 3);
  CHECK(most > 2.99f);
}

TEST_CASE("a damped value reaches its target softly at any frame rate, and never passes it") {
  for (const float seconds : {0.01f, 0.05f}) {
    float value = 0, rate = 0;
    for (float time = 0; time < 0.5f - seconds / 2; time += seconds) value = SmoothDamp(value, 10, rate, 1, seconds);
    CHECK(value == doctest::Approx(10 - 20 * std::exp(-1.0)).epsilon(0.06));  // as a spring without swing
    for (float time = 0; time < 20; time += seconds) {
      value = SmoothDamp(value, 10, rate, 1, seconds);
      CHECK(value <= 10);
    }
    CHECK(value == doctest::Approx(10));
  }
  float rate = 0, far = 0;
  for (int i = 0; i < 50; i++) far = SmoothDamp(far, 1000, rate, 1, 0.02f, 5);
  CHECK((far > 2 && far < 5));  // 5 a second at most
  rate = 0;
  CHECK(SmoothDampAngle(350, 10, rate, 1, 0.1f) > 350);  // over the top
}
