#include "net/realtime/RealtimeHelper.h"

bool RealtimeHelper::IsInGroup() { return NotBuilt("RealtimeHelper.IsInGroup"); }
Future<GroupResult> RealtimeHelper::GroupAutoMatch() { return NotBuilt("RealtimeHelper.GroupAutoMatch"); }
Future<GroupResult> RealtimeHelper::FreeFightMatch() { return NotBuilt("RealtimeHelper.FreeFightMatch"); }
