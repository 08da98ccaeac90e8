/*
 * Each method hands its own name to NotBuilt and does nothing else.
 */
#include "profiles/VipProfile.h"

#include "engine/type/Log.h"

void VipProfile::LoadProfile(double) { NotBuilt("VipProfile.LoadProfile"); }
bool VipProfile::IsVip() const { return NotBuilt("VipProfile.IsVip"); }
