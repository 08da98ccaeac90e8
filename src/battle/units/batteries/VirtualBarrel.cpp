#include "battle/units/batteries/VirtualBarrel.h"

void VirtualBarrel::Awake() {}
void VirtualBarrel::SyncRotation(const glm::quat&, const glm::quat&) { NotBuilt("VirtualBarrel.SyncRotation"); }
bool VirtualBarrel::IsInView(glm::vec3) const { return NotBuilt("VirtualBarrel.IsInView"); }
bool VirtualBarrel::AimAtTargetPos(glm::vec3) { return NotBuilt("VirtualBarrel.AimAtTargetPos"); }
