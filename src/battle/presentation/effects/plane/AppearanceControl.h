#pragma once
#include <string>
#include <vector>

#include "engine/object/SceneObject.h"

class SonicBoom;
class TrailRender;

/// Hangs the effects that a plane has of its own on its model: at places that are direct children, found by name. A
/// model without a place goes without the effect.
class AppearanceControl {
 public:
  // ---- flames
  /// How large they are while a plane stands: it needs no afterburner.
  static constexpr glm::vec3 IdleFlame{0.7f, 0.7f, 0.12f};
  /// None without such a place.
  static Ref<SceneObject> EquipEngine(int planeId, const Ref<SceneObject>& modelTrans, const std::string& engineFlag);
  static std::vector<Ref<SceneObject>> EquipEngineInBattlefield(int planeId, const Ref<SceneObject>& modelTrans);
  /// They burn when the player owns the plane.
  static void EquipEngineInMenu(int planeId, const Ref<SceneObject>& modelTrans);
  static void ActiveEngineInMenu(const Ref<SceneObject>& modelTrans, bool active);

  // ---- air
  /// Left first.
  static std::vector<Ref<TrailRender>> EquipTrail(const Ref<SceneObject>& modelTrans, bool isPlayer);
  static Ref<TrailRender> EquipTrail(const Ref<SceneObject>& modelTrans, const std::string& trailFlag, bool isPlayer);
  static void EquipWingAirflow(int planeId, const Ref<SceneObject>& modelTrans);
  static Ref<SceneObject> EquipAirFlow(const Ref<SceneObject>& parentTrans);
  static Ref<SonicBoom> EquipSonicBoombEffect(const Ref<SceneObject>& parentTrans);
};
