/*
 * Counts every ten seconds how many living units surround the target, and with enough of them may
 * send the pilot away through `MoveAwayMeleeCenter`.
 */
#include "battle/ai/states/reflexes/AIPlaneGlobalState_GlobalEtcTrigger.h"

#include <algorithm>
#include <cmath>

#include "battle/ai/states/AIPlaneEntity.h"
#include "battle/ai/states/AIPlaneStateMachine.h"
#include "battle/flow/BattleContext.h"
#include "battle/units/UnitManager.h"
#include "engine/object/Clock.h"
#include "engine/object/Random.h"

static constexpr double kCheckMeleeInterval = 10;

void AIPlaneGlobalState_GlobalEtcTrigger::Enter(AIPlaneEntity&) {
  // Outside melee mode the time never comes, which switches the check off.
  _nextCheckMeleeTime = BattleContext::IsMeleeMode() ? Clock::Game() + kCheckMeleeInterval : INFINITY;
}

bool AIPlaneGlobalState_GlobalEtcTrigger::Excute(AIPlaneEntity& entity) {
  constexpr float kNear = 2000;
  constexpr int kCrowd = 5;
  if (Clock::Game() <= _nextCheckMeleeTime) return false;
  _nextCheckMeleeTime = Clock::Game() + kCheckMeleeInterval;
  if (!entity.HasTarget()) return false;
  const auto around = std::ranges::count_if(BattleContext::GetAllUnits(), [&](const auto& unit) {
    return unit && unit->IsAlive() && glm::distance(unit->Owner().Position(), entity.AttackTarget->Position()) < kNear;
  });
  // The chance grows with the crowd: 5 units give 0.7, 6 give 0.9, and from 7 on he leaves for
  // certain.
  if (around < kCrowd || Random::Range(0.f, 1.f) >= 0.2f * static_cast<float>(around) - 0.3f) return false;
  entity.MajorStateMachine->EnterState(AIPlaneStateType::MoveAwayMeleeCenter);
  // Having left, he waits twenty seconds instead of ten.
  _nextCheckMeleeTime += kCheckMeleeInterval;
  return true;
}
