#include "battle/units/bridges/UnitBridge.h"

#include "battle/units/UnitHierarchyKeeper.h"
#include "battle/units/UnitManager.h"
#include "net/realtime/sync/Unit.h"

UnitBridge::UnitBridge(const Ref<Unit>& unit, const Ref<Tarn::UnitHierarchyKeeper>& keeper)
    : UnitManager(keeper ? keeper->UnitManager : nullptr), _unit(unit), _keeper(keeper) {}

Ref<SceneObject> UnitBridge::RootObject() const { return NotBuilt("UnitBridge.RootObject"); }
Ref<SceneObject> UnitBridge::Model() const { return NotBuilt("UnitBridge.Model"); }
glm::vec3 UnitBridge::Position() const { return NotBuilt("UnitBridge.Position"); }
glm::vec3 UnitBridge::Forward() const { return NotBuilt("UnitBridge.Forward"); }
glm::quat UnitBridge::Rotation() const { return NotBuilt("UnitBridge.Rotation"); }
glm::vec3 UnitBridge::EulerAngles() const { return NotBuilt("UnitBridge.EulerAngles"); }
void UnitBridge::SetCoord(const Ref<Coord>&) { NotBuilt("UnitBridge.SetCoord"); }
void UnitBridge::SetPositionAndRotation(glm::vec3, const glm::quat&) { NotBuilt("UnitBridge.SetPositionAndRotation"); }
void UnitBridge::SetPosition(glm::vec3) { NotBuilt("UnitBridge.SetPosition"); }
void UnitBridge::SetRotation(const glm::quat&) { NotBuilt("UnitBridge.SetRotation"); }
void UnitBridge::UpdateUnitData() { NotBuilt("UnitBridge.UpdateUnitData"); }
void UnitBridge::Born(const Ref<Coord>&) { NotBuilt("UnitBridge.Born"); }
void UnitBridge::Revive(const Ref<Coord>&) { NotBuilt("UnitBridge.Revive"); }
void UnitBridge::Die(const Ref<Coord>&) { NotBuilt("UnitBridge.Die"); }
void UnitBridge::RoundReset() { NotBuilt("UnitBridge.RoundReset"); }
void UnitBridge::Appear(const Ref<Coord>&, bool) { NotBuilt("UnitBridge.Appear"); }
