/*
 * Gives batteries their common life cycle and target search, while the derived classes aim and
 * fire. InitUnitAction takes the barrel from the keeper; BuildUnit then forgets the old target,
 * starts the obstacle check and enables the component. The target field is shared: derived classes
 * fill it from FindTarget, and the repeated check clears it when terrain hides the enemy.
 */
#include "battle/units/batteries/BatteryActionBase.h"

#include "battle/flow/BattleContext.h"
#include "battle/flow/BattleManager.h"
#include "battle/flow/missions/NavalBattleController.h"
#include "battle/units/UnitManager.h"
#include "battle/units/batteries/BatteryHierarchyKeeper.h"
#include "battle/units/batteries/VirtualBarrel.h"
#include "config/modes/GameMode.h"
#include "core/LayerMgr.h"
#include "engine/object/Random.h"
#include "engine/physics/Raycast.h"

// Stays disabled until BuildUnit, so that no frame runs before the battery has its numbers.
void BatteryActionBase::Awake() { SetEnabled(false); }

void BatteryActionBase::InitUnitAction(const Ref<::UnitManager>& unitManager, const DictionaryRef& parameters) {
  MirrorActionBase::InitUnitAction(unitManager, parameters);
  BatteryHierarchyKeeper = Keeper.As<Tarn::BatteryHierarchyKeeper>();
  if (BatteryHierarchyKeeper) VirtualBarrel = BatteryHierarchyKeeper->VirtualBarrel;
}

void BatteryActionBase::BuildUnit(const DictionaryRef& parameters, bool revive) {
  MirrorActionBase::BuildUnit(parameters, revive);
  target = nullptr;
  // A battery can be built again after its death; without this, each return would add one more
  // repeating check.
  CancelCalls(&BatteryActionBase::CheckObstacleBetweenTarget);
  CallEvery(&BatteryActionBase::CheckObstacleBetweenTarget, 3, 3);
  SetEnabled(true);
}

bool BatteryActionBase::IsOnDuty() const {
  const bool waits = BattleManager::IsMoviePlaying() || (BattleContext::GameMode == GameMode::LABS_NAVAL_BATTLE &&
                                                         !NavalBattleController::IsCreatedEnemyNPC());
  // The barrel is tested first, so callers may use VirtualBarrel without a check once this has
  // returned true.
  return VirtualBarrel && !waits && IsAlive() && BattleContext::IsMasterClient();
}

// ---------------------------------------------------------------- targets

glm::vec3 BatteryActionBase::PlaceOf(const Ref<::UnitManager>& unit) { return unit->Root()->Position(); }

Ref<SceneObject> BatteryActionBase::SearchNearestTarget() const {
  Ref<::UnitManager> best;
  float nearest = INFINITY;
  for (const auto& unit : BattleContext::GetAllUnits()) {
    if (!unit || !BattleContext::IsEnemyCampCur(unit->Camp, UnitManager->Camp) || unit == UnitManager) continue;
    const float distance = glm::distance(PlaceOf(unit), Owner().Position());
    // The cheap distance test comes first, so the ray is cast only for a unit that could become
    // the best. With visible enemies at 900, 400 and 600, the third is skipped without a ray.
    if (distance >= nearest || !VirtualBarrel->IsInView(PlaceOf(unit)) || HasObstacle(unit)) continue;
    best = unit;
    nearest = distance;
  }
  return best ? &best->Owner() : nullptr;
}
Ref<UnitManager> BatteryActionBase::FindTarget() const {
  const auto found = SearchNearestTarget();
  return found ? found->Get<::UnitManager>() : nullptr;
}
// No unit counts as hidden. Only the terrain layer blocks the view, so other units in between
// don't matter.
bool BatteryActionBase::HasObstacle(const Ref<::UnitManager>& unit) const {
  return !unit ||
         Raycast(Owner().Position(), PlaceOf(unit) - Owner().Position(), Range(), Tarn::LayerMgr::LayerMask_Terrain);
}
// Measures from the muzzle, whereas the search measures from the battery's own position. The unit
// must not be null.
bool BatteryActionBase::IsInRange(const Ref<::UnitManager>& unit) const {
  return glm::distance(PlaceOf(unit), VirtualBarrel->muzzleTrans->Position()) <= Range();
}
void BatteryActionBase::CheckObstacleBetweenTarget() {
  if (target && HasObstacle(target)) target = nullptr;
}

// Vary(4) gives between 2 and 6 seconds.
float BatteryActionBase::Vary(float seconds) { return seconds * Random::Range(0.5f, 1.5f); }
