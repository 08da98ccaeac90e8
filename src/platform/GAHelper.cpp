#include "platform/GAHelper.h"

#include "engine/type/Log.h"

std::string GA::GAHelper::GetPlaneName(int) { return NotBuilt("GAHelper.GetPlaneName"); }
std::string GA::GAHelper::GetBoxName(int) { return NotBuilt("GAHelper.GetBoxName"); }
std::string GA::GAHelper::GetDailyCommonTaskName(int) { return NotBuilt("GAHelper.GetDailyCommonTaskName"); }
