#pragma once
#include "engine/object/SceneObject.h"

class PlayerPlanePrefabHierarchyKeeper;
class Renderer;

/// Planes that stand somewhere to be looked at: on the hangar's stand, behind it, and on the airfield.
class StandingPlane {
 public:
  /// Makes a plane that neither flies nor fights. The basic plane stands in for one that has no model.
  static Ref<PlayerPlanePrefabHierarchyKeeper> Create(int planeId, const Ref<SceneObject>& place);
  /// A pair of what hangs below its wings, left first. Empty when there is no such model.
  static std::vector<Ref<SceneObject>> CreateMissiles(int planeId, int weaponId);
  /// Lays the plane's shadow on the ground, in its natural size.
  static void ShowShadow(const Ref<Renderer>& shadow, int planeId);
};
