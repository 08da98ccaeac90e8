#include "engine/object/Maths.h"

static glm::quat AxisTurn(glm::vec3 axis, float degrees) { return glm::angleAxis(glm::radians(degrees), axis); }

glm::quat Euler(float x, float y, float z) {
  return AxisTurn({0, 1, 0}, y) * AxisTurn({1, 0, 0}, x) * AxisTurn({0, 0, 1}, z);
}

static float FullCircle(double radians) {
  double degrees = glm::degrees(radians);
  if (degrees < 0) degrees += 360;
  const auto result = static_cast<float>(degrees);
  return result == 360.0f ? 0.0f : result;
}

glm::vec3 EulerOf(const glm::quat& rotation) {
  const glm::dquat q(rotation);
  const glm::dvec3 forward = q * glm::dvec3(0, 0, 1), right = q * glm::dvec3(1, 0, 0), up = q * glm::dvec3(0, 1, 0);
  const double flat = std::hypot(forward.x, forward.z);
  const float x = FullCircle(std::atan2(-forward.y, flat));
  // Looking straight up or down, only the sum of the other two angles is known: it all counts as y.
  if (flat < 1e-5) return {x, FullCircle(std::atan2(-right.z, right.x)), 0};
  return {x, FullCircle(std::atan2(forward.x, forward.z)), FullCircle(std::atan2(right.y, up.y))};
}

glm::vec3 Normal(glm::vec3 v) {
  const float length = glm::length(v);
  return length > 1e-5f ? v / length : glm::vec3(0);
}

/// The shortest turn from z to a direction of length 1.
static glm::quat TurnFromForward(glm::vec3 direction) {
  if (direction.z < -0.999999f) return AxisTurn({0, 1, 0}, 180);
  return glm::normalize(glm::quat(1 + direction.z, -direction.y, direction.x, 0));
}

glm::quat LookRotation(glm::vec3 direction, glm::vec3 up) {
  const glm::vec3 z = Normal(direction);
  if (z == glm::vec3(0)) return {1, 0, 0, 0};
  const glm::vec3 x = Normal(glm::cross(up, z));
  if (x == glm::vec3(0)) return TurnFromForward(z);
  return glm::normalize(glm::quat_cast(glm::mat3(x, glm::cross(z, x), z)));
}

float Angle(glm::vec3 a, glm::vec3 b) {
  const float lengths = std::sqrt(glm::dot(a, a) * glm::dot(b, b));
  if (lengths < 1e-15f) return 0;
  return glm::degrees(std::acos(std::clamp(glm::dot(a, b) / lengths, -1.0f, 1.0f)));
}
float Angle(const glm::quat& a, const glm::quat& b) {
  const float cosine = std::min(std::abs(glm::dot(a, b)), 1.0f);
  return cosine > 0.999999f ? 0 : glm::degrees(2 * std::acos(cosine));
}

float DeltaAngle(float a, float b) {
  const float delta = b - a - std::floor((b - a) / 360) * 360;
  return delta > 180 ? delta - 360 : delta;
}
float LerpAngle(float a, float b, float t) { return a + DeltaAngle(a, b) * std::clamp(t, 0.0f, 1.0f); }

float Lerp(float a, float b, float t) { return a + (b - a) * std::clamp(t, 0.0f, 1.0f); }
glm::vec3 Lerp(glm::vec3 a, glm::vec3 b, float t) { return a + (b - a) * std::clamp(t, 0.0f, 1.0f); }
glm::quat Lerp(const glm::quat& a, const glm::quat& b, float t) {
  const glm::quat nearer = glm::dot(a, b) < 0 ? -b : b;
  return glm::normalize(a + (nearer - a) * std::clamp(t, 0.0f, 1.0f));
}
glm::quat Slerp(const glm::quat& a, const glm::quat& b, float t) { return glm::slerp(a, b, std::clamp(t, 0.0f, 1.0f)); }

glm::quat RotateTowards(const glm::quat& a, const glm::quat& b, float most) {
  const float angle = Angle(a, b);
  return angle == 0 ? b : Slerp(a, b, std::min(1.0f, most / angle));
}

bool Approximately(float a, float b) {
  return std::abs(b - a) <
         std::max(1e-6f * std::max(std::abs(a), std::abs(b)), 8 * std::numeric_limits<float>::denorm_min());
}
bool Same(glm::vec3 a, glm::vec3 b) { return glm::dot(a - b, a - b) < 1e-10f; }
