#include "battle/ai/units/AIControl.h"

void AIControl::InitOnBuild() { NotBuilt("AIControl.InitOnBuild"); }
void AIControl::ClearEntity() { NotBuilt("AIControl.ClearEntity"); }
float AIControl::GetCurrentSpeed() const { return NotBuilt("AIControl.GetCurrentSpeed"); }
