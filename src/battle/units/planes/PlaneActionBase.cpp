#include "battle/units/planes/PlaneActionBase.h"

#include "battle/presentation/effects/ColorSmoke.h"
#include "battle/units/weapons/DecoyOne.h"

PlaneActionBase::PlaneActionBase() : DecoyFireParameters(std::make_shared<Dictionary>()) {}

void PlaneActionBase::BuildUnit(const DictionaryRef&, bool) { NotBuilt("PlaneActionBase.BuildUnit"); }
void PlaneActionBase::DestroyUnit() { NotBuilt("PlaneActionBase.DestroyUnit"); }
void PlaneActionBase::DecoyFire_Base() { NotBuilt("PlaneActionBase.DecoyFire_Base"); }
void PlaneActionBase::TestFireDecoy() { NotBuilt("PlaneActionBase.TestFireDecoy"); }
float PlaneActionBase::DecoyEffect() const { return NotBuilt("PlaneActionBase.DecoyEffect"); }
bool PlaneActionBase::IsDecoyActive() const { return NotBuilt("PlaneActionBase.IsDecoyActive"); }
float PlaneActionBase::GetNearestDecoyDistance() const { return NotBuilt("PlaneActionBase.GetNearestDecoyDistance"); }
void PlaneActionBase::ReleaseColorSmoke_Base(int, int, float) { NotBuilt("PlaneActionBase.ReleaseColorSmoke_Base"); }
Ref<ColorSmoke> PlaneActionBase::GetActiveColorSmoke(int) const {
  return NotBuilt("PlaneActionBase.GetActiveColorSmoke");
}
float PlaneActionBase::GetColorSmokeRemain(int) const { return NotBuilt("PlaneActionBase.GetColorSmokeRemain"); }
void PlaneActionBase::ClearColorSmoke(int) { NotBuilt("PlaneActionBase.ClearColorSmoke"); }
Ref<ColorSmoke> PlaneActionBase::FindActiveColorSmoke() const {
  return NotBuilt("PlaneActionBase.FindActiveColorSmoke");
}
Ref<ColorSmoke> PlaneActionBase::MakeColorSmoke(int, float) { return NotBuilt("PlaneActionBase.MakeColorSmoke"); }
Routine PlaneActionBase::FireDecoy() { return NotBuilt("PlaneActionBase.FireDecoy"); }
