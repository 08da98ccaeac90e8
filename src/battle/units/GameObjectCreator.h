#pragma once
#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>
#include <string>

#include "battle/flow/NpcUnitCreateInfo.h"
#include "engine/type/Value.h"

class AIPlaneHierarchyKeeper;

namespace Tarn {
class CannonBatteryHierarchyKeeper;
class MissileBatteryHierarchyKeeper;
class NpcBuildingHierarchyKeeper;
class PlayerPlaneHierarchyKeeper;
class UnitHierarchyKeeper;
}  // namespace Tarn

/// Makes the units of a battle. Each operation gives the new unit's keeper, or none when its template is missing.
class GameObjectCreator {
 public:
  // ---- offline: complete units
  static Ref<Tarn::PlayerPlaneHierarchyKeeper> CreateLocalPlayerPlaneInOfflineMode(int planeId, glm::vec3 position,
                                                                                   glm::vec3 eulerAngle, int lifeCount);
  static Ref<Tarn::UnitHierarchyKeeper> CreateOfflineNpcUnit(const NpcUnitCreateInfo& createInfo);

  // ---- from a record, still to be built with it
  static Ref<Tarn::PlayerPlaneHierarchyKeeper> CreateLocalPlayerPlane(const DictionaryRef& parameters);
  static Ref<Tarn::PlayerPlaneHierarchyKeeper> InstantiateLocalPlayerPlane(glm::vec3 position,
                                                                           const glm::quat& rotation);
  static Ref<AIPlaneHierarchyKeeper> CreateNpcPlane(const DictionaryRef& parameters);
  /// A pilot of the game in the place of a player.
  static Ref<AIPlaneHierarchyKeeper> CreateVirtualPlayerPlane(const DictionaryRef& parameters);
  /// Another player's plane: it has no pilot here.
  static Ref<AIPlaneHierarchyKeeper> CreateMirrorPlayerPlane(const DictionaryRef& parameters);
  static Ref<AIPlaneHierarchyKeeper> InstantiateNpcPlane(glm::vec3 position, glm::vec3 euler);
  static Ref<Tarn::NpcBuildingHierarchyKeeper> CreateNpcBuilding(const DictionaryRef& parameters);
  static Ref<Tarn::MissileBatteryHierarchyKeeper> CreateNpcMissileBattery(const DictionaryRef& parameters);
  static Ref<Tarn::CannonBatteryHierarchyKeeper> CreateNpcCannonBattery(const DictionaryRef& parameters);

  /// "BOSS1" to "BOSS8".
  static std::string GetBossPrefabName(int bossId);

 private:
  static void AddPlayerProperties(int planeId, Dictionary& parameters);
  static Ref<Tarn::UnitHierarchyKeeper> CreateOfflineNpcPlane(const NpcUnitCreateInfo& createInfo,
                                                              const DictionaryRef& parameters);
  static Ref<Tarn::UnitHierarchyKeeper> CreateOfflineGroundUnit(const NpcUnitCreateInfo& createInfo,
                                                                const DictionaryRef& parameters);
};
