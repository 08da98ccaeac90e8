/*
 * Ties a pilot to the root, the model and the normal speed of his plane, and measures how far his
 * target is.
 */
#include "battle/ai/IAIPlaneEntity.h"

#include <limits>

#include "battle/ai/units/AIPlaneAction.h"
#include "battle/units/PlaneProperty.h"
#include "battle/units/UnitHierarchyKeeper.h"

IAIPlaneEntity::IAIPlaneEntity(const Ref<AIPlaneAction>& planeAction)
    : PlaneAction(planeAction),
      AITrans(planeAction->Keeper->Root),
      Fighter(planeAction->Keeper->Model),
      CurrentSpeed(planeAction->PlaneProperty->NormalSpeed) {}

float IAIPlaneEntity::SqrDistanceToTarget() const {
  // Without a target, a check for being nearer than some limit fails by itself.
  if (!AITrans || !AttackTarget) return std::numeric_limits<float>::max();
  const glm::vec3 way = AttackTarget->Position() - AITrans->Position();
  return glm::dot(way, way);
}
void IAIPlaneEntity::OnApplyDamage(int, int) {}
