#include "battle/units/bridges/LocalPlaneBridge.h"

Ref<PlayerPlaneAction> LocalPlaneBridge::PlaneAction() { return NotBuilt("LocalPlaneBridge.PlaneAction"); }
bool LocalPlaneBridge::IsAerobatic() { return NotBuilt("LocalPlaneBridge.IsAerobatic"); }
bool LocalPlaneBridge::IsSpeedUp() { return NotBuilt("LocalPlaneBridge.IsSpeedUp"); }
bool LocalPlaneBridge::IsAutoPilot() { return NotBuilt("LocalPlaneBridge.IsAutoPilot"); }
bool LocalPlaneBridge::IsEnterAnim() { return NotBuilt("LocalPlaneBridge.IsEnterAnim"); }
