#include "profiles/LevelRacePlaneProfile.h"

#include "engine/type/Log.h"

void LevelRacePlaneProfile::LoadProfile() { NotBuilt("LevelRacePlaneProfile.LoadProfile"); }
