#include "profiles/CoatProfile.h"

#include "engine/type/Log.h"

int CoatProfile::GetActiveCoat(int) const { return NotBuilt("CoatProfile.GetActiveCoat"); }
void CoatProfile::LoadProfile(const std::string&) { NotBuilt("CoatProfile.LoadProfile"); }
bool CoatProfile::HasNewOwnCoat(int) const { return NotBuilt("CoatProfile.HasNewOwnCoat"); }
