/*
 * Turns degrees into quaternions and back, and moves numbers, vectors, colours and rotations
 * towards each other. Angles are measured in double through atan2 and rounded to float at the end,
 * so small ones survive. Normal gives the zero vector for directions that are too short, and
 * LookRotation tests for exactly that. Nothing is kept between calls: the speed that SmoothDamp
 * needs lives with its caller.
 */
#include "engine/object/Maths.h"

#include <glm/gtc/matrix_transform.hpp>

/// Computed in double, so that whole circles leave no rounding error.
glm::quat Euler(float x, float y, float z) {
  const auto turn = [](float degrees, glm::dvec3 axis) {
    return glm::angleAxis(glm::radians(static_cast<double>(degrees)), axis);
  };
  return glm::quat(turn(y, {0, 1, 0}) * turn(x, {1, 0, 0}) * turn(z, {0, 0, 1}));
}

static float FullCircle(double radians) {
  double degrees = glm::degrees(radians) + 0.0;  // no "-0"
  if (degrees < 0) degrees += 360;
  const auto result = static_cast<float>(degrees);
  // A tiny negative angle such as -1e-9 became 359.999999999 above, which as a float is 360; it
  // has to count as 0 to stay below 360.
  return result == 360.0f ? 0.0f : result;
}

glm::vec3 EulerOf(const glm::quat& rotation) {
  const glm::dquat q(rotation);
  const glm::dvec3 forward = q * glm::dvec3(0, 0, 1), right = q * glm::dvec3(1, 0, 0), up = q * glm::dvec3(0, 1, 0);
  // This length is never negative, so x comes out within 90 degrees of level: Euler(100, 0, 0)
  // reads back as (80, 180, 180), the same rotation.
  const double flat = std::hypot(forward.x, forward.z);
  const float x = FullCircle(std::atan2(-forward.y, flat));
  // Looking straight up or down, only the sum of the other two angles is known: it all counts as y.
  if (flat < 1e-5) return {x, FullCircle(std::atan2(-right.z, right.x)), 0};
  // right.y and up.y both carry the cosine of x as a factor, which atan2 cancels, leaving z.
  return {x, FullCircle(std::atan2(forward.x, forward.z)), FullCircle(std::atan2(right.y, up.y))};
}

glm::vec3 Normal(glm::vec3 v) {
  const float length = glm::length(v);
  return length > 1e-5f ? v / length : glm::vec3(0);
}

glm::mat4 PoseMatrix(glm::vec3 position, const glm::quat& rotation, glm::vec3 scale) {
  return glm::scale(glm::translate(glm::mat4(1), position) * glm::mat4_cast(rotation), scale);
}

/// The shortest turn from z to a direction of length 1.
static glm::quat TurnFromForward(glm::vec3 d) {
  const float side = d.x * d.x + d.y * d.y;
  if (d.z < 0 && side == 0) return {0, 0, 1, 0};              // straight back: any way round is the shortest
  const float cosine = d.z < 0 ? side / (1 - d.z) : 1 + d.z;  // the same number, but exact near straight back
  // The axis is z cross d, and 1 plus the cosine as w halves the angle once normalized: d = (1, 0,
  // 0) gives (1, 0, 1, 0), a quarter turn about y.
  return glm::normalize(glm::quat(cosine, -d.y, d.x, 0));
}

glm::quat LookRotation(glm::vec3 direction, glm::vec3 up) {
  const glm::vec3 z = Normal(direction);
  if (z == glm::vec3(0)) return {1, 0, 0, 0};
  const glm::vec3 x = Normal(glm::cross(up, z));
  if (x == glm::vec3(0)) return TurnFromForward(z);
  return glm::normalize(glm::quat_cast(glm::mat3(x, glm::cross(z, x), z)));
}

// By the tangent: the cosine alone can't tell angles below a fiftieth of a degree apart.
float Angle(glm::vec3 a, glm::vec3 b) {
  const glm::dvec3 da(a), db(b);
  if (glm::dot(da, da) * glm::dot(db, db) < 1e-30) return 0;
  return static_cast<float>(glm::degrees(std::atan2(glm::length(glm::cross(da, db)), glm::dot(da, db))));
}
float Angle(const glm::quat& a, const glm::quat& b) {
  // The turn that leads from a to b. As q and -q are the same rotation, the absolute w below keeps
  // the angle within 180.
  const glm::dquat turn = glm::conjugate(glm::dquat(a)) * glm::dquat(b);
  return static_cast<float>(glm::degrees(2 * std::atan2(std::hypot(turn.x, turn.y, turn.z), std::abs(turn.w))));
}

float DeltaAngle(float a, float b) {
  // From 350 to 10: -340 - floor(-0.94) * 360 = 20. From 10 to 350 the 340 becomes -20.
  const float delta = b - a - std::floor((b - a) / 360) * 360;
  return delta > 180 ? delta - 360 : delta;
}
float LerpAngle(float a, float b, float t) { return a + DeltaAngle(a, b) * std::clamp(t, 0.0f, 1.0f); }

float Lerp(float a, float b, float t) { return a + (b - a) * std::clamp(t, 0.0f, 1.0f); }
glm::vec3 Lerp(glm::vec3 a, glm::vec3 b, float t) { return a + (b - a) * std::clamp(t, 0.0f, 1.0f); }
Color Lerp(const Color& a, const Color& b, float t) {
  return {Lerp(a.r, b.r, t), Lerp(a.g, b.g, t), Lerp(a.b, b.b, t), Lerp(a.a, b.a, t)};
}
glm::quat Lerp(const glm::quat& a, const glm::quat& b, float t) {
  const glm::quat nearer = glm::dot(a, b) < 0 ? -b : b;
  return glm::normalize(a + (nearer - a) * std::clamp(t, 0.0f, 1.0f));
}
glm::quat Slerp(const glm::quat& a, const glm::quat& b, float t) { return glm::slerp(a, b, std::clamp(t, 0.0f, 1.0f)); }

glm::quat RotateTowards(const glm::quat& a, const glm::quat& b, float most) {
  const float angle = Angle(a, b);
  return angle == 0 ? b : Slerp(a, b, std::min(1.0f, most / angle));
}

float SmoothDamp(float value, float target, float& rate, float time, float seconds, float mostRate) {
  time = std::max(0.0001f, time);
  const float stiffness = 2 / time, x = stiffness * seconds;
  const float rest = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);  // about e to the -x
  // Limiting the distance limits the speed: for this step a far target is replaced by the nearer
  // value - way.
  const float most = mostRate * time, way = std::clamp(value - target, -most, most);
  // From 0 to 10 at rest, with time 1 and 0.5 seconds: x = 1, rest is about 0.368, way and pull
  // are -10, so the result is about 2.63 and the new rate 7.37.
  const float pull = (rate + stiffness * way) * seconds;
  const float result = value - way + (way + pull) * rest;
  rate = (rate - stiffness * pull) * rest;
  // At or past the target the two comparisons agree, and the value stops there instead of swinging
  // back.
  if ((target - value > 0) != (result > target)) return result;
  rate = 0;
  return target;
}
glm::vec3 SmoothDamp(glm::vec3 value, glm::vec3 target, glm::vec3& rate, float time, float seconds, float mostRate) {
  for (int i = 0; i < 3; i++) value[i] = SmoothDamp(value[i], target[i], rate[i], time, seconds, mostRate);
  return value;
}
float SmoothDampAngle(float value, float target, float& rate, float time, float seconds, float mostRate) {
  // The result isn't wrapped: from 350 towards 10 it heads for 370.
  return SmoothDamp(value, value + DeltaAngle(value, target), rate, time, seconds, mostRate);
}

// The tolerance grows with the numbers. Its tiny lower bound lets 0 equal 0, which the strict
// comparison would otherwise deny.
bool Approximately(float a, float b) {
  return std::abs(b - a) <
         std::max(1e-6f * std::max(std::abs(a), std::abs(b)), 8 * std::numeric_limits<float>::denorm_min());
}
bool Same(glm::vec3 a, glm::vec3 b) { return glm::dot(a - b, a - b) < 1e-10f; }
