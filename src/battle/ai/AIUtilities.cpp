#include "battle/ai/AIUtilities.h"

#include <algorithm>
#include <cmath>

#include "engine/object/Clock.h"
#include "engine/object/Maths.h"
#include "engine/object/Random.h"

int AIUtilities::CalcRelativeArea(const Ref<SceneObject>& viewerTrans, glm::vec3 point) {
  if (!viewerTrans) return 1;
  const auto flat = [](glm::vec3 v) { return glm::vec3(v.x, 0, v.z); };
  const glm::vec3 way = flat(point - viewerTrans->Position());
  const int fromAhead = std::min(static_cast<int>(Angle(flat(viewerTrans->Forward()), way) / 45), 3);
  return glm::dot(flat(viewerTrans->Right()), way) > 0 ? 1 + fromAhead : 8 - fromAhead;
}
bool AIUtilities::IsInArea(int curArea, int areaRangeMask) {
  return areaRangeMask == 0 || (areaRangeMask & 1 << (curArea & 31)) != 0;
}

void AIUtilities::RotateTowardPosition(IAIPlaneEntity& srcEntity, glm::vec3 targetPosition, float rotateSpeed) {
  RotateTowardRotation(srcEntity, LookRotation(targetPosition - srcEntity.AITrans->Position()), rotateSpeed);
}
void AIUtilities::RotateTowardRotation(IAIPlaneEntity& srcEntity, const glm::quat& destQua, float rotateSpeed) {
  constexpr float kLeaningTime = 0.6f;
  const glm::quat before = srcEntity.AITrans->Rotation();
  srcEntity.AITrans->SetRotation(RotateTowards(before, destQua, rotateSpeed * Clock::Frame()));
  if (!srcEntity.Fighter) return;
  const float z = SmoothDampAngle(srcEntity.Fighter->LocalEuler().z, getRotateZ_new(before, destQua),
                                  srcEntity.RotateZVelocity, kLeaningTime, Clock::Frame());
  srcEntity.Fighter->SetLocalEuler({0, 0, z});
}
float AIUtilities::getRotateZ_new(const glm::quat& preQua, const glm::quat& destQua) {
  const float rest = DeltaAngle(EulerOf(glm::inverse(preQua) * destQua).y, 0), size = std::abs(rest);
  if (size < 10) return 0;
  return std::copysign(size < 30 ? 52 - 210 / size : 45, rest);
}

glm::vec3 AIUtilities::CalcRandomTargetPoition(const IAIPlaneEntity& entity) {
  const glm::vec3 at = entity.AITrans->Position(), forward = entity.AITrans->Forward();
  return {CalcRandomAxisValue(at.x, forward.x, -8000, 8000), CalcRandomAxisValue(at.y, forward.y, 500, 4000),
          CalcRandomAxisValue(at.z, forward.z, -8000, 8000)};
}
float AIUtilities::CalcRandomAxisValue(float cur, float normalized, float min, float max) {
  constexpr float kStep = 400;
  const float backChance = (1 - normalized) * (cur - min) / (max - min);
  return std::clamp(Random::Range(0.f, 1.f) < backChance ? cur - kStep : cur + kStep, min, max);
}
glm::vec2 AIUtilities::CalcRandomRotateAngle(float minAngle, float maxAngle) {
  const float radius = Random::Range(minAngle, maxAngle), x = Random::Range(-radius, radius);
  const float y = std::sqrt(std::max(0.f, radius * radius - x * x));
  return {x, Random::Range(0, 100) < 50 ? -y : y};
}

void AIUtilities::TryAerobaticWhenMoveAway(AIPlaneEntity&, glm::vec3) {
  NotBuilt("AIUtilities.TryAerobaticWhenMoveAway");
}
bool AIUtilities::IsRecaptureFlag(const AIPlaneEntity&) { return NotBuilt("AIUtilities.IsRecaptureFlag"); }
bool AIUtilities::IsCloseToRecaptureFlag(const AIPlaneEntity&) {
  return NotBuilt("AIUtilities.IsCloseToRecaptureFlag");
}
