#include "battle/presentation/effects/SpeedingEffectTR.h"

#include "engine/type/Log.h"

void SpeedingEffectTR::Init(FlyController&) { NotBuilt("SpeedingEffectTR.Init"); }
void SpeedingEffectTR::StartSpeedUpEffect() { NotBuilt("SpeedingEffectTR.StartSpeedUpEffect"); }
void SpeedingEffectTR::StopSpeedUpEffect() { NotBuilt("SpeedingEffectTR.StopSpeedUpEffect"); }
void SpeedingEffectTR::UpdateSpeed(PowerState, float) { NotBuilt("SpeedingEffectTR.UpdateSpeed"); }
