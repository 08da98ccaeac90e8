#include "battle/units/bridges/BatteryBridge.h"

glm::vec3 BatteryBridge::BarrelAngle() const { return NotBuilt("BatteryBridge.BarrelAngle"); }
glm::vec3 BatteryBridge::MuzzleAngle() const { return NotBuilt("BatteryBridge.MuzzleAngle"); }
void BatteryBridge::SetRotation(const glm::quat&, const glm::quat&) { NotBuilt("BatteryBridge.SetRotation"); }
