/*
 * Lets the turning parts of a battery's model follow its aiming barrel. Validate chooses the
 * parts, and SetUp gives both followers the same barrel; a follower that is absent is skipped.
 */
#include "battle/units/batteries/BatteryModelHierarchyKeeper.h"

#include "battle/presentation/camera/FollowRotation.h"
#include "battle/units/batteries/VirtualBarrel.h"

void BatteryModelHierarchyKeeper::Validate() {
  if (horizFollow) horizFollow->follower = Owner().Find("Horizontal");
  if (vertFollow) vertFollow->follower = Owner().Find("Horizontal/Vertical");
}

void BatteryModelHierarchyKeeper::SetUp(const Ref<VirtualBarrel>& virtualBarrel) {
  if (!virtualBarrel) return;
  if (horizFollow) horizFollow->target = virtualBarrel->barrelTrans;
  if (vertFollow) vertFollow->target = virtualBarrel->barrelTrans;
}
