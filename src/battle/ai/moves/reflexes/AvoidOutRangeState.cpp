/*
 * Leaves the steering to _wayBack, which is not even asked during a manoeuvre.
 */
#include "battle/ai/moves/reflexes/AvoidOutRangeState.h"

#include "battle/ai/moves/AIEntity.h"
#include "battle/ai/moves/AIStateMachine.h"

bool AvoidOutRangeState::AIExcute(AIEntity& entity) {
  return !entity.isInAerobatic && _wayBack.Steer(entity, [&] { entity.sm->SwitchState(); });
}
