/*
 * Limits the search for chasing missiles to one each half second.
 */
#include "battle/ai/moves/reflexes/MissileWatch.h"

#include "battle/ai/AIUtilities.h"
#include "battle/ai/moves/AIEntity.h"
#include "battle/units/weapons/MissileTrace.h"
#include "engine/object/Clock.h"

bool MissileWatch::Notices(const AIEntity& entity, float distance) {
  constexpr double kInterval = 0.5;
  // Too early a call gives false, even with a missile near.
  if (Clock::Game() < _nextDetectMissileTime) return false;
  _nextDetectMissileTime = Clock::Game() + kInterval;
  const bool isAimedAt = bool(AIUtilities::FindChasingMissile(entity, distance));
  // Replaces the half second set above by three.
  if (isAimedAt) Rest();
  return isAimedAt;
}
void MissileWatch::Rest() {
  constexpr double kFreeze = 3;
  _nextDetectMissileTime = Clock::Game() + kFreeze;
}
