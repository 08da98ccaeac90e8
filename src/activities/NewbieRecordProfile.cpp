#include "activities/NewbieRecordProfile.h"

#include "engine/type/Log.h"

bool NewbieRecordProfile::IsOutOfDate() const { return NotBuilt("NewbieRecordProfile.IsOutOfDate"); }
bool NewbieRecordProfile::HasAnyReward() const { return NotBuilt("NewbieRecordProfile.HasAnyReward"); }
void NewbieRecordProfile::LoadProfile(const std::string&) { NotBuilt("NewbieRecordProfile.LoadProfile"); }
