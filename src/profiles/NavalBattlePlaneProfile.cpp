#include "profiles/NavalBattlePlaneProfile.h"

#include "engine/type/Log.h"

void NavalBattlePlaneProfile::LoadProfile() { NotBuilt("NavalBattlePlaneProfile.LoadProfile"); }
