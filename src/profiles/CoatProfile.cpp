#include "profiles/CoatProfile.h"

#include "engine/type/Log.h"

int CoatProfile::GetActiveCoat(int) const { return NotBuilt("CoatProfile.GetActiveCoat"); }
