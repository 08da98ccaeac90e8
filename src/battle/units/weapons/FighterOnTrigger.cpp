#include "battle/units/weapons/FighterOnTrigger.h"

namespace Tarn {

void FighterOnTrigger::ApplyDamage() { NotBuilt("FighterOnTrigger.ApplyDamage"); }
void FighterOnTrigger::CollisionCheck(const Ref<SceneObject>&) { NotBuilt("FighterOnTrigger.CollisionCheck"); }
bool FighterOnTrigger::RaycastCheck() { return NotBuilt("FighterOnTrigger.RaycastCheck"); }

}  // namespace Tarn
