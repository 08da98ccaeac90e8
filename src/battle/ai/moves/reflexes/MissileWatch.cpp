#include "battle/ai/moves/reflexes/MissileWatch.h"

#include <algorithm>

#include "battle/ai/moves/AIEntity.h"
#include "battle/ai/units/AIPlaneAction.h"
#include "battle/flow/BattleContext.h"
#include "battle/units/UnitManager.h"
#include "battle/units/weapons/MissileTrace.h"
#include "engine/object/Clock.h"

bool MissileWatch::Notices(const AIEntity& entity, float distance) {
  constexpr double kInterval = 0.5;
  if (Clock::Game() < _nextDetectMissileTime) return false;
  _nextDetectMissileTime = Clock::Game() + kInterval;
  const bool isAimedAt = std::ranges::any_of(BattleContext::GetMissileList(), [&](const auto& missile) {
    return missile && missile->TargetUnitManager == entity.PlaneAction->UnitManager &&
           glm::distance(missile->Owner().Position(), entity.AITrans->Position()) < distance;
  });
  if (isAimedAt) Rest();
  return isAimedAt;
}
void MissileWatch::Rest() {
  constexpr double kFreeze = 3;
  _nextDetectMissileTime = Clock::Game() + kFreeze;
}
