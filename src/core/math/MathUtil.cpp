/*
 * Rotates vectors and compares angles. ClampAngle rests on the other two angle functions: it
 * brings its angles into 0 to 360, which IsAngleBetween needs, and then chooses an end.
 */
#include "core/math/MathUtil.h"

constexpr float kRadians = 0.017453292f;

glm::vec2 MathUtil::GetVerticalVec(glm::vec2 v, bool clockwise) {
  return clockwise ? glm::vec2(v.y, -v.x) : glm::vec2(-v.y, v.x);
}

glm::vec2 MathUtil::RotateVector2(float x, float y, float angle) {
  const float s = std::sin(angle * kRadians), c = std::cos(angle * kRadians);
  return {x * c - y * s, x * s + y * c};
}
glm::vec3 MathUtil::RotateVector2(glm::vec2 v, float angle) { return {RotateVector2(v.x, v.y, angle), 0}; }

// The rotation matrix about n, multiplied out by rows. With n = (0, 0, 1) z stays and x and y turn
// as in RotateVector2.
glm::vec3 MathUtil::RotateVector3(glm::vec3 p, glm::vec3 n, float angle) {
  const float s = std::sin(angle * kRadians), c = std::cos(angle * kRadians), k = 1 - c;
  return {
      p.x * (c + n.x * n.x * k) + p.y * (n.x * n.y * k - n.z * s) + p.z * (n.x * n.z * k + n.y * s),
      p.x * (n.x * n.y * k + n.z * s) + p.y * (c + n.y * n.y * k) + p.z * (n.y * n.z * k - n.x * s),
      p.x * (n.x * n.z * k - n.y * s) + p.y * (n.y * n.z * k + n.x * s) + p.z * (c + n.z * n.z * k),
  };
}

float MathUtil::PruneAngleTo_0_360(float angle) {
  // -30 becomes 330, and -360 becomes 0.
  if (angle < 0) return angle + 360 * std::ceil(angle / -360);
  if (angle > 360) return angle - 360 * std::floor(angle / 360);
  return angle;
}

float MathUtil::ClampAngle(float angle, float from, float to) {
  angle = PruneAngleTo_0_360(angle);
  from = PruneAngleTo_0_360(from);
  to = PruneAngleTo_0_360(to);
  if (IsAngleBetween(angle, from, to)) return angle;

  const float middle = (from + to) * 0.5f;
  if (to < from) return angle <= middle ? to : from;  // the middle of what the arc leaves out
  // The point farthest from the arc parts the two ends. For 10 to 50 it is 210, so 100 goes to 50
  // and 300 to 10.
  const float opposite = PruneAngleTo_0_360(middle + 180);
  if (from < opposite) return angle > from && angle < opposite ? to : from;
  // Here the side next to the upper end passes 0: for 200 to 300 the opposite is 70, so 350 and 30
  // both go to 300, but 100 goes to 200.
  return angle < opposite || angle > from ? to : from;
}

bool MathUtil::IsAngleBetween(float angle, float from, float to) {
  if (to >= from) return from <= angle && angle <= to;
  return (0 <= angle && angle <= to) || (from <= angle && angle <= 360);
}
