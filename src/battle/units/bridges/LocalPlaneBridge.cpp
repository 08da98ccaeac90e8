/*
 * Answers what the player's own plane is doing from its action, and takes the entry animation from
 * the animation manager instead.
 */
#include "battle/units/bridges/LocalPlaneBridge.h"

#include "battle/presentation/camera/EnterAnimMgr.h"
#include "battle/units/planes/PlayerPlaneAction.h"
#include "battle/units/planes/PlayerPlaneHierarchyKeeper.h"

Ref<PlayerPlaneAction> LocalPlaneBridge::PlaneAction() {
  // The cast is skipped once the action is kept. Until then each call tries again, and the flight
  // answers are false.
  const auto keeper = _planeAction ? nullptr : _keeper.As<Tarn::PlayerPlaneHierarchyKeeper>();
  if (keeper) _planeAction = keeper->PlayerPlaneAction();
  return _planeAction;
}
bool LocalPlaneBridge::IsAerobatic() { return PlaneAction() && PlaneAction()->IsAerobatic(); }
bool LocalPlaneBridge::IsSpeedUp() { return PlaneAction() && PlaneAction()->InSpeedUp(); }
bool LocalPlaneBridge::IsAutoPilot() { return PlaneAction() && PlaneAction()->IsAutoPilot(); }
bool LocalPlaneBridge::IsEnterAnim() { return EnterAnimMgr::IsAnimPlaying(); }
