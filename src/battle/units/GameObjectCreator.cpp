#include "battle/units/GameObjectCreator.h"

Ref<Tarn::PlayerPlaneHierarchyKeeper> GameObjectCreator::CreateLocalPlayerPlaneInOfflineMode(int, glm::vec3, glm::vec3,
                                                                                             int) {
  return NotBuilt("GameObjectCreator.CreateLocalPlayerPlaneInOfflineMode");
}
Ref<Tarn::UnitHierarchyKeeper> GameObjectCreator::CreateOfflineNpcUnit(const NpcUnitCreateInfo&) {
  return NotBuilt("GameObjectCreator.CreateOfflineNpcUnit");
}
Ref<Tarn::PlayerPlaneHierarchyKeeper> GameObjectCreator::CreateLocalPlayerPlane(const DictionaryRef&) {
  return NotBuilt("GameObjectCreator.CreateLocalPlayerPlane");
}
Ref<Tarn::PlayerPlaneHierarchyKeeper> GameObjectCreator::InstantiateLocalPlayerPlane(glm::vec3, const glm::quat&) {
  return NotBuilt("GameObjectCreator.InstantiateLocalPlayerPlane");
}
Ref<AIPlaneHierarchyKeeper> GameObjectCreator::CreateNpcPlane(const DictionaryRef&) {
  return NotBuilt("GameObjectCreator.CreateNpcPlane");
}
Ref<AIPlaneHierarchyKeeper> GameObjectCreator::CreateVirtualPlayerPlane(const DictionaryRef&) {
  return NotBuilt("GameObjectCreator.CreateVirtualPlayerPlane");
}
Ref<AIPlaneHierarchyKeeper> GameObjectCreator::CreateMirrorPlayerPlane(const DictionaryRef&) {
  return NotBuilt("GameObjectCreator.CreateMirrorPlayerPlane");
}
Ref<AIPlaneHierarchyKeeper> GameObjectCreator::InstantiateNpcPlane(glm::vec3, glm::vec3) {
  return NotBuilt("GameObjectCreator.InstantiateNpcPlane");
}
Ref<Tarn::NpcBuildingHierarchyKeeper> GameObjectCreator::CreateNpcBuilding(const DictionaryRef&) {
  return NotBuilt("GameObjectCreator.CreateNpcBuilding");
}
Ref<Tarn::MissileBatteryHierarchyKeeper> GameObjectCreator::CreateNpcMissileBattery(const DictionaryRef&) {
  return NotBuilt("GameObjectCreator.CreateNpcMissileBattery");
}
Ref<Tarn::CannonBatteryHierarchyKeeper> GameObjectCreator::CreateNpcCannonBattery(const DictionaryRef&) {
  return NotBuilt("GameObjectCreator.CreateNpcCannonBattery");
}
std::string GameObjectCreator::GetBossPrefabName(int) { return NotBuilt("GameObjectCreator.GetBossPrefabName"); }
