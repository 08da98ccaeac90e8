#include "core/math/BezierUtils.h"

#include "engine/object/Maths.h"

static float Within(float t) { return std::clamp(t, 0.0f, 1.0f); }

glm::vec3 BezierUtils::Bezier3(glm::vec3 p0, glm::vec3 p1, glm::vec3 p2, glm::vec3 p3, float t) {
  t = Within(t);
  const float u = 1 - t;
  return u * u * u * p0 + 3 * u * u * t * p1 + 3 * u * t * t * p2 + t * t * t * p3;
}

glm::vec3 BezierUtils::Bezier3Tangent(glm::vec3 p0, glm::vec3 p1, glm::vec3 p2, glm::vec3 p3, float t) {
  t = Within(t);
  const float u = 1 - t;
  return Normal(-3 * u * u * p0 + 3 * (u * u - 2 * t * u) * p1 + 3 * (2 * t * u - t * t) * p2 + 3 * t * t * p3);
}

glm::vec3 BezierUtils::Bezier2(glm::vec3 p0, glm::vec3 p1, glm::vec3 p2, float t) {
  t = Within(t);
  if (Same(p1, p2)) return Lerp(p0, p1, t);
  const float u = 1 - t;
  return u * u * p0 + 2 * u * t * p1 + t * t * p2;
}

glm::vec3 BezierUtils::Bezier2Tangent(glm::vec3 p0, glm::vec3 p1, glm::vec3 p2, float t) {
  t = Within(t);
  if (Same(p1, p2)) return Normal(p1 - p0);
  const float u = 1 - t;
  return Normal(-2 * u * p0 + 2 * (u - t) * p1 + 2 * t * p2);
}

namespace {
/// The square of the speed along a curve: A * t * t + B * t + C.
struct Speed {
  Speed(glm::dvec3 p0, glm::dvec3 p1, glm::dvec3 p2) {
    const glm::dvec3 a = p0 - 2.0 * p1 + p2, b = 2.0 * p1 - 2.0 * p0;
    A = 4 * glm::dot(a, a);
    B = 4 * glm::dot(a, b);
    C = glm::dot(b, b);
  }
  double At(double t) const { return std::sqrt(std::max(0.0, C + A * t * t + B * t)); }

  double A, B, C;
};
}  // namespace

float BezierUtils::Bezier2Speed(glm::vec3 p0, glm::vec3 p1, glm::vec3 p2, float t) {
  return static_cast<float>(Speed(p0, p1, p2).At(Within(t)));
}

float BezierUtils::Bezier2Length(glm::vec3 p0, glm::vec3 p1, glm::vec3 p2, float t) {
  t = Within(t);
  const Speed speed(p0, p1, p2);
  const auto [A, B, C] = speed;
  // At an even speed the curve is its chord, and the equation below would divide by zero.
  if (Same(p1, p2) || A <= 1e-6 * C) return glm::distance(p0, Bezier2(p0, p1, p2, t));

  const double S = speed.At(t), S0 = speed.At(0), R = 2 * std::sqrt(A);
  double sum = R * (2 * A * t * S + B * (S - S0));
  // Both are 0 where the points lie in a line; then there is no more to add.
  const double from = B + R * S0, to = 2 * A * t + B + R * S;
  if (from > 0 && to > 0) sum += (B * B - 4 * A * C) * std::log(from / to);
  return static_cast<float>(sum / (8 * std::pow(A, 1.5)));
}

float BezierUtils::Bezier2InvertLength(glm::vec3 p0, glm::vec3 p1, glm::vec3 p2, float t, float l) {
  t = Within(t);
  // Newton's steps, within what is left to search: they may lead out of it, and there the middle is the better guess.
  float lowest = 0, highest = 1;
  for (int step = 0; step < 64; step++) {
    const float excess = Bezier2Length(p0, p1, p2, t) - l;
    (excess > 0 ? highest : lowest) = t;
    float next = t - excess / Bezier2Speed(p0, p1, p2, t);
    if (!(next >= lowest && next <= highest)) next = (lowest + highest) / 2;
    if (std::abs(t - next) < 1e-6) return next;
    t = next;
  }
  return t;
}
