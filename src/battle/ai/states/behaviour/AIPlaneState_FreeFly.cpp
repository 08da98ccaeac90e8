/*
 * Flies to a random point and counts it as passed once the way to it points against the way
 * measured at the start, so even a wide miss ends the state.
 */
#include "battle/ai/states/behaviour/AIPlaneState_FreeFly.h"

#include "battle/ai/AIUtilities.h"
#include "battle/ai/states/AIPlaneEntity.h"

void AIPlaneState_FreeFly::Begin(AIPlaneEntity& entity) {
  _targetPosition = AIUtilities::CalcRandomTargetPoition(entity);
  _initDir2Tar = _targetPosition - entity.AITrans->Position();
}
bool AIPlaneState_FreeFly::IsOver(const AIPlaneEntity& entity) const {
  return glm::dot(_targetPosition - entity.AITrans->Position(), _initDir2Tar) < 0;
}
glm::vec3 AIPlaneState_FreeFly::AimPoint(AIPlaneEntity&) { return _targetPosition; }

glm::vec3 AIPlaneState_Init::AimPoint(AIPlaneEntity& entity) {
  return FarPoint(entity, entity.AITrans->Forward(), glm::vec2(0));
}
