#include "profiles/ReputationProfile.h"

#include "engine/type/Log.h"

bool ReputationProfile::CanBattle() const { return NotBuilt("ReputationProfile.CanBattle"); }
void ReputationProfile::LoadProfile(const std::string&) { NotBuilt("ReputationProfile.LoadProfile"); }
