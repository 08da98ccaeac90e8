#pragma once
#include <vector>

#include "engine/object/SceneObject.h"

class SonicBoom;
class TrailRender;

/// Hangs the effects that a plane has of its own on its model.
class AppearanceControl {
 public:
  /// The flames that the model has places for.
  static std::vector<Ref<SceneObject>> EquipEngineInBattlefield(int planeId, const Ref<SceneObject>& modelTrans);
  static std::vector<Ref<TrailRender>> EquipTrail(const Ref<SceneObject>& modelTrans, bool isPlayer);
  static void EquipWingAirflow(int planeId, const Ref<SceneObject>& modelTrans);
  static Ref<SceneObject> EquipAirFlow(const Ref<SceneObject>& parentTrans);
  static Ref<SonicBoom> EquipSonicBoombEffect(const Ref<SceneObject>& parentTrans);
};
