#include "profiles/MedalOfHonorProfile.h"

#include "engine/type/Log.h"

bool MedalOfHonorProfile::IsOutOfDate() const { return NotBuilt("MedalOfHonorProfile.IsOutOfDate"); }
