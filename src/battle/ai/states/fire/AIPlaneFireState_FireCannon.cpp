/*
 * Fires a burst that lasts as long as the cannon's `HotTime`, then hands over to
 * `Fire_PrepareFire`. `_isFiring` ties the start of the burst to its stop in `Exit`.
 */
#include "battle/ai/states/fire/AIPlaneFireState_FireCannon.h"

#include "battle/ai/states/AIPlaneEntity.h"
#include "battle/ai/states/AIPlaneStateMachine.h"
#include "battle/ai/units/AIPlaneAction.h"
#include "battle/units/CannonProperty.h"
#include "battle/units/weapons/RateOfFire.h"
#include "engine/object/Clock.h"

void AIPlaneFireState_FireCannon::Enter(AIPlaneEntity&) {
  _lastFireCannonTime = 0;
  _beginFireCannonTime = Clock::Game();
}

bool AIPlaneFireState_FireCannon::Excute(AIPlaneEntity& entity) {
  constexpr float kBetweenShots = 0.2f;
  const float hotTime = entity.PlaneAction->CannonProperty->HotTime;
  if (Clock::Game() - _beginFireCannonTime >= hotTime) {
    entity.MajorStateMachine->FireStateMachine->EnterState(AIPlaneStateType::Fire_PrepareFire);
  } else if (IsShotDue(_lastFireCannonTime, kBetweenShots)) {
    // Only the first shot of a burst announces it, while `CannonFire` follows for each shot.
    if (!_isFiring) entity.PlaneAction->CannonFireStart(hotTime, kBetweenShots);
    _isFiring = true;
    entity.PlaneAction->CannonFire();
  }
  return false;
}

void AIPlaneFireState_FireCannon::Exit(AIPlaneEntity& entity) {
  // If the state ends before a shot was due, there is nothing to stop.
  if (_isFiring) entity.PlaneAction->CannonFireStop();
  _isFiring = false;
}
