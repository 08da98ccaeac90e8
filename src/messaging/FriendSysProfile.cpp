#include "messaging/FriendSysProfile.h"

#include "engine/type/Log.h"

void FriendSysProfile::LoadProfile(const Dictionary&) { NotBuilt("FriendSysProfile.LoadProfile"); }
