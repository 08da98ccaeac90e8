#include "profiles/PremiumProfile.h"

#include "engine/type/Log.h"

void PremiumProfile::TakeSnapshoot() { NotBuilt("PremiumProfile.TakeSnapshoot"); }
