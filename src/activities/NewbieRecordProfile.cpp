#include "activities/NewbieRecordProfile.h"

#include "engine/type/Log.h"

bool NewbieRecordProfile::IsOutOfDate() const { return NotBuilt("NewbieRecordProfile.IsOutOfDate"); }
