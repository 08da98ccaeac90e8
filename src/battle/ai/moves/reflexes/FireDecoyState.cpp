/*
 * Decides by chance whether to drop a decoy when a missile is noticed within 900.
 */
#include "battle/ai/moves/reflexes/FireDecoyState.h"

#include "battle/ai/moves/AIEntity.h"
#include "battle/ai/units/AIPlaneAction.h"
#include "engine/object/Clock.h"
#include "engine/object/Random.h"

void FireDecoyState::AIEnter(AIEntity&) { _watch.Rest(); }
bool FireDecoyState::AIExcute(AIEntity& entity) {
  constexpr float kAware = 900, kChance = 0.3f;
  constexpr double kInterval = 20;
  // Notices uses up the watch's own interval, so it comes second.
  if (Clock::Game() - _lastJudgeTime < kInterval || !_watch.Notices(entity, kAware)) return false;
  _lastJudgeTime = Clock::Game();
  // A failed draw costs the 20 seconds too.
  if (Random::Range(0.f, 1.f) < kChance) entity.PlaneAction->DecoyFire();
  return false;
}
