#include "battle/presentation/effects/ColorSmoke.h"

void ColorSmoke::StartEffect(const Ref<UnitManager>&, const Ref<SceneObject>&, int, float) {
  NotBuilt("ColorSmoke.StartEffect");
}
void ColorSmoke::PauseEffect(bool) { NotBuilt("ColorSmoke.PauseEffect"); }
