#include "messaging/GiftMsgProfile.h"

#include "engine/type/Log.h"

void GiftMsgProfile::LoadProfile(const Dictionary&) { NotBuilt("GiftMsgProfile.LoadProfile"); }
