#include "battle/presentation/effects/IEngineFlame.h"

void IEngineFlame::SetPlaneOwner(bool) { NotBuilt("IEngineFlame.SetPlaneOwner"); }
