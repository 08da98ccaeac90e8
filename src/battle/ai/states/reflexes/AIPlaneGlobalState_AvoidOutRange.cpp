/*
 * Leaves the turn to `_wayBack`, with a callback that reselects the pilot's state, but doesn't
 * interfere with manoeuvres or flag recaptures.
 */
#include "battle/ai/states/reflexes/AIPlaneGlobalState_AvoidOutRange.h"

#include "battle/ai/AIUtilities.h"
#include "battle/ai/states/AIPlaneEntity.h"
#include "battle/ai/states/AIPlaneStateMachine.h"

bool AIPlaneGlobalState_AvoidOutRange::Excute(AIPlaneEntity& entity) {
  if (entity.IsInAerobatic() || AIUtilities::IsRecaptureFlag(entity)) return false;
  return _wayBack.Steer(entity, [&] { entity.MajorStateMachine->ReselectState(); });
}
