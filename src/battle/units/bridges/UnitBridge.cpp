/*
 * Compares each record of a unit with what was last done in the scene, and builds, rebuilds,
 * destroys or moves the unit to match. Two flags hold that memory: whether a record has been
 * handled, and whether the unit counts as dead here. Births and returns share one path, and each
 * change is broadcast with the actor's number and life count.
 */
#include "battle/units/bridges/UnitBridge.h"

#include "battle/units/UnitActionBase.h"
#include "battle/units/UnitHierarchyKeeper.h"
#include "battle/units/UnitManager.h"
#include "battle/units/flight/ExecuteOrder.h"
#include "battle/units/planes/PlayerPlaneHierarchyKeeper.h"
#include "core/events/Messenger.h"
#include "core/math/VectorUtils.h"
#include "engine/object/Maths.h"
#include "net/realtime/sync/Unit.h"

UnitBridge::UnitBridge(const Ref<Unit>& unit, const Ref<Tarn::UnitHierarchyKeeper>& keeper)
    : UnitManager(keeper ? keeper->UnitManager : nullptr), _unit(unit), _keeper(keeper) {}

// ---------------------------------------------------------------- the unit's place

Ref<SceneObject> UnitBridge::RootObject() const { return _keeper ? _keeper->RootObj() : nullptr; }
Ref<SceneObject> UnitBridge::Model() const { return _keeper ? _keeper->Model : nullptr; }
glm::vec3 UnitBridge::Position() const { return Model()->Position(); }
glm::vec3 UnitBridge::Forward() const { return Model()->Forward(); }
glm::quat UnitBridge::Rotation() const { return Model()->Rotation(); }
glm::vec3 UnitBridge::EulerAngles() const { return Model()->Euler(); }

void UnitBridge::SetCoord(const Ref<Coord>& coord) {
  if (coord) SetPositionAndRotation(coord->Position, Euler(coord->Angle));
}
// Each half is checked by itself, so an invalid position doesn't hold back a valid rotation.
void UnitBridge::SetPositionAndRotation(glm::vec3 position, const glm::quat& rotation) {
  SetPosition(position);
  SetRotation(rotation);
}
void UnitBridge::SetPosition(glm::vec3 position) {
  if (RootObject() && VectorUtils::IsValid(position)) RootObject()->SetPosition(position);
}
void UnitBridge::SetRotation(const glm::quat& rotation) {
  if (RootObject() && VectorUtils::IsValid(rotation)) RootObject()->SetRotation(rotation);
}

// ---------------------------------------------------------------- birth, death and return

void UnitBridge::UpdateUnitData() {
  // The client that flies a plane knows of its crash before the server does. Until then, the server's records would
  // bring the plane back to life.
  const bool isBehind =
      _isInited && !_isDie && _unit->IsAlive() && UnitManager && UnitManager->Action && UnitManager->Action->HP <= 0;
  if (isBehind) return;
  if (UnitManager) UnitManager->UpdateUnitData(_unit->UnitData);
  if (!_unit->IsAlive()) {
    // Further records of a dead unit do nothing here. A unit whose first record is already dead
    // does pass through Die, as _isDie starts false.
    if (!_isDie) Die(_unit->Coord);
  } else if (_isDie || !_isInited) {
    // With a TotalLifeCount of 3, a LifeCount of 3 means Born and 2 means Revive, even in the
    // first record.
    _unit->LifeCount < _unit->TotalLifeCount ? Revive(_unit->Coord) : Born(_unit->Coord);
  } else if (_unit->UnitType != Tarn::UnitType::Plane) {
    SetCoord(_unit->Coord);  // what stands on the ground
  }
  _isInited = true;
}

void UnitBridge::Born(const Ref<Coord>& coord) { Appear(coord, false); }
void UnitBridge::Revive(const Ref<Coord>& coord) { Appear(coord, true); }
void UnitBridge::Appear(const Ref<Coord>& coord, bool again) {
  _isDie = false;
  // The place is set before the root is switched on, so a root hidden by RoundReset reappears at
  // its new place.
  SetCoord(coord);
  if (RootObject()) RootObject()->SetActive(true);
  if (UnitManager) again ? UnitManager->RebuildUnit(_unit->UnitData) : UnitManager->BuildUnit(_unit->UnitData);
  Tell(again ? "UnitRevive" : "UnitBorn");
}
void UnitBridge::Die(const Ref<Coord>&) {
  _isDie = true;
  if (UnitManager) UnitManager->DestroyUnit(_unit->UnitData);
  Tell("UnitDie");
}
void UnitBridge::Tell(const char* event) const {
  Messenger::Broadcast(event, _unit->ActorNr, _unit->LifeCount, MessengerMode::DontRequireListener);
}

void UnitBridge::RoundReset() {
  // Counts the unit as dead without Die, so nothing is broadcast or destroyed. The next living
  // record then takes the path of Appear, and the check for a crash that the server doesn't know
  // of is passed over.
  _isDie = true;
  if (RootObject()) RootObject()->SetActive(false);
  const auto player = _keeper.As<Tarn::PlayerPlaneHierarchyKeeper>();
  if (!player) return;
  player->ResetPosition();
  player->ExecuteOrder->ResetAllAfterDestoryUnit();
}
