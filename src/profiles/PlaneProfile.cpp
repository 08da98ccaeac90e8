#include "profiles/PlaneProfile.h"

#include "engine/type/Log.h"

bool PlaneProfile::ContainsPlane(int) const { return NotBuilt("PlaneProfile.ContainsPlane"); }
