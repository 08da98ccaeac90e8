#include "messaging/PlayerProfile.h"

#include "engine/type/Log.h"

PlayerProfile::PlayerProfile(const Dictionary&) { NotBuilt("PlayerProfile"); }
