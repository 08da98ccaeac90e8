#include "messaging/AV.h"

#include "engine/type/Log.h"

void AV::UpdateAVSetting(const Dictionary&) { NotBuilt("AV.UpdateAVSetting"); }
