#include "messaging/TeamProfile.h"

#include "engine/type/Log.h"

void TeamProfile::LoadProfile(const Dictionary&) { NotBuilt("TeamProfile.LoadProfile"); }
void TeamProfile::LoadTeam(const Dictionary&, int64_t) { NotBuilt("TeamProfile.LoadTeam"); }
int TeamProfile::GetCanReceiveTeamGiftCount() const { return NotBuilt("TeamProfile.GetCanReceiveTeamGiftCount"); }
