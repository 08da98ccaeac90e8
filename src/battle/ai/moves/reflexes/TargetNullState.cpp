/*
 * Compares all units afresh on each call and makes the nearest living or dead enemy the target, or
 * clears the target when there is none.
 */
#include "battle/ai/moves/reflexes/TargetNullState.h"

#include <limits>

#include "battle/ai/moves/AIEntity.h"
#include "battle/ai/units/AIPlaneAction.h"
#include "battle/flow/BattleContext.h"
#include "battle/units/UnitManager.h"

bool TargetNullState::AIExcute(AIEntity& entity) {
  const Camp camp = entity.PlaneAction->UnitManager->Camp;
  const glm::vec3 place = entity.AITrans->Position();
  const Ref<UnitManager>* nearest = nullptr;
  float least = std::numeric_limits<float>::max();
  for (const auto& unit : BattleContext::GetAllUnits()) {
    if (!unit || unit == entity.PlaneAction->UnitManager || !BattleContext::IsEnemyCampCur(camp, unit->Camp)) continue;
    // Squared distances give the same order without a root.
    const glm::vec3 way = unit->Owner().Position() - place;
    const float distance = glm::dot(way, way);
    if (distance >= least) continue;
    least = distance;
    // Points into the unit list itself, so the list must not change before SetTarget.
    nearest = &unit;
  }
  entity.SetTarget(nearest ? *nearest : nullptr);
  return false;
}
