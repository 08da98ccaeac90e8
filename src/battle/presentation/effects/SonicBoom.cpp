#include "battle/presentation/effects/SonicBoom.h"

void SonicBoom::SetSubsidiary(bool) { NotBuilt("SonicBoom.SetSubsidiary"); }
