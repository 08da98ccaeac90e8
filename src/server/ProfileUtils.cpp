#include "server/ProfileUtils.h"

#include "engine/type/Log.h"

bool ProfileUtils::CheckPlaneUnlocked(PlaneUnlockType, int) { return NotBuilt("ProfileUtils.CheckPlaneUnlocked"); }
