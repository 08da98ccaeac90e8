#include "battle/presentation/effects/AppearanceControl.h"

std::vector<Ref<SceneObject>> AppearanceControl::EquipEngineInBattlefield(int, const Ref<SceneObject>&) {
  return NotBuilt("AppearanceControl.EquipEngineInBattlefield");
}
std::vector<Ref<TrailRender>> AppearanceControl::EquipTrail(const Ref<SceneObject>&, bool) {
  return NotBuilt("AppearanceControl.EquipTrail");
}
void AppearanceControl::EquipWingAirflow(int, const Ref<SceneObject>&) {
  NotBuilt("AppearanceControl.EquipWingAirflow");
}
Ref<SceneObject> AppearanceControl::EquipAirFlow(const Ref<SceneObject>&) {
  return NotBuilt("AppearanceControl.EquipAirFlow");
}
Ref<SonicBoom> AppearanceControl::EquipSonicBoombEffect(const Ref<SceneObject>&) {
  return NotBuilt("AppearanceControl.EquipSonicBoombEffect");
}
