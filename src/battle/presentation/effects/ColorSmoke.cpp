#include "battle/presentation/effects/ColorSmoke.h"

bool ColorSmoke::IsActive() const { return NotBuilt("ColorSmoke.IsActive"); }
bool ColorSmoke::IsPause() const { return NotBuilt("ColorSmoke.IsPause"); }
float ColorSmoke::Remain() const { return NotBuilt("ColorSmoke.Remain"); }
void ColorSmoke::StartEffect(const Ref<UnitManager>&, const Ref<SceneObject>&, int, float) {
  NotBuilt("ColorSmoke.StartEffect");
}
void ColorSmoke::ResetEffectSustain(float) { NotBuilt("ColorSmoke.ResetEffectSustain"); }
void ColorSmoke::PauseEffect(bool) { NotBuilt("ColorSmoke.PauseEffect"); }
