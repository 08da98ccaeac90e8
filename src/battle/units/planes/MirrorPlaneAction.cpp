#include "battle/units/planes/MirrorPlaneAction.h"

void MirrorPlaneAction::InitUnitAction(const Ref<::UnitManager>&, const DictionaryRef&) {
  NotBuilt("MirrorPlaneAction.InitUnitAction");
}
void MirrorPlaneAction::BuildUnit(const DictionaryRef&, bool) { NotBuilt("MirrorPlaneAction.BuildUnit"); }
void MirrorPlaneAction::DestroyUnit() { NotBuilt("MirrorPlaneAction.DestroyUnit"); }
void MirrorPlaneAction::Update() {}
glm::vec3 MirrorPlaneAction::GetMissileFirePosition(int, bool) {
  return NotBuilt("MirrorPlaneAction.GetMissileFirePosition");
}
float MirrorPlaneAction::GetSpeed() { return NotBuilt("MirrorPlaneAction.GetSpeed"); }
void MirrorPlaneAction::HidePlaneSmoke() { NotBuilt("MirrorPlaneAction.HidePlaneSmoke"); }
void MirrorPlaneAction::DecoyFire(const DictionaryRef&) { NotBuilt("MirrorPlaneAction.DecoyFire"); }
void MirrorPlaneAction::ReleaseColorSmoke(const DictionaryRef&) { NotBuilt("MirrorPlaneAction.ReleaseColorSmoke"); }
void MirrorPlaneAction::MeasureSpeed() { NotBuilt("MirrorPlaneAction.MeasureSpeed"); }
void MirrorPlaneAction::ShowDamage() { NotBuilt("MirrorPlaneAction.ShowDamage"); }
