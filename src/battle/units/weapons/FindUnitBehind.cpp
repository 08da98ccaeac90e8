#include "battle/units/weapons/FindUnitBehind.h"

#include "core/LayerMgr.h"
#include "engine/physics/Raycast.h"

Contact FindUnitBehind(const Contact& ground, glm::vec3 way, float length) {
  using Tarn::LayerMgr;
  constexpr int kStops = LayerMgr::LayerMask_Terrain | LayerMgr::LayerMask_Water | LayerMgr::LayerMask_FightUnit;
  const auto next = Raycast(ground.Place, way, length, kStops);
  const Ref<SceneObject> object = next ? &next.Collider->Owner() : nullptr;
  if (!object || object->Layer != LayerMgr::Layer_FightUnit) return {};
  return {next.Collider, object, object->Root(), next.Point};
}
