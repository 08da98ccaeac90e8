#include "battle/units/weapons/MissileTrace.h"

void MissileTrace::RoundReset() { NotBuilt("MissileTrace.RoundReset"); }
