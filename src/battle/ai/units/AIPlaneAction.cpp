#include "battle/ai/units/AIPlaneAction.h"

void AIPlaneAction::InitUnitAction(const Ref<::UnitManager>&, const DictionaryRef&) {
  NotBuilt("AIPlaneAction.InitUnitAction");
}
void AIPlaneAction::BuildUnit(const DictionaryRef&, bool) { NotBuilt("AIPlaneAction.BuildUnit"); }
void AIPlaneAction::DestroyUnit() { NotBuilt("AIPlaneAction.DestroyUnit"); }
float AIPlaneAction::GetSpeed() { return NotBuilt("AIPlaneAction.GetSpeed"); }
void AIPlaneAction::SetHpScale(float) { NotBuilt("AIPlaneAction.SetHpScale"); }
void AIPlaneAction::CannonFireStart(float, float) { NotBuilt("AIPlaneAction.CannonFireStart"); }
void AIPlaneAction::CannonFire() { NotBuilt("AIPlaneAction.CannonFire"); }
void AIPlaneAction::CannonFireStop() { NotBuilt("AIPlaneAction.CannonFireStop"); }
void AIPlaneAction::MissileFire(const Ref<::UnitManager>&) { NotBuilt("AIPlaneAction.MissileFire"); }
void AIPlaneAction::DecoyFire() { NotBuilt("AIPlaneAction.DecoyFire"); }
