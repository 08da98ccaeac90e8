/*
 * Holds a middle-range heading and then asks for a move with one whole side left out. That side is
 * shared by all pilots, while the time of the last change is kept for each pilot.
 */
#include "battle/ai/moves/patterns/AIMs_mid.h"

#include "battle/ai/moves/AIEntity.h"
#include "battle/ai/moves/AIStateMachine.h"
#include "engine/object/Clock.h"
#include "engine/object/Random.h"

static constexpr auto kLeftSide = MovesFrom(AIMoveStateType::mid_leftHoriz, AIMoveStateType::mid_leftDownOut);
static constexpr auto kRightSide = MovesFrom(AIMoveStateType::mid_rightHoriz, AIMoveStateType::mid_rightDownOut);

AIMoveStateTypes AIMs_mid::_ignoreStateList = 0;

void AIMs_mid::AIEnter(AIEntity& entity) {
  AIMoveStateBeta::AIEnter(entity);
  // Replaces the duration from the base class by a new draw that isn't scaled by level.
  _sustainTime = GetRandomSustainTime();
  ResetIgnoreStateList(entity);
}
void AIMs_mid::Fly(AIEntity& entity) {
  if (SecondsIn(entity) <= _sustainTime) return Steer(entity);
  ResetIgnoreStateList(entity);
  entity.sm->SwitchState(_ignoreStateList);
}

void AIMs_mid::ResetIgnoreStateList(AIEntity& entity) {
  constexpr double kChangeDirectionTime = 30;
  if (_ignoreStateList != 0) {
    if (Clock::Game() <= entity.lastChangeDirectionTime + kChangeDirectionTime) return;
    // Stamped before the draw, so a failed draw also costs another 30 seconds.
    entity.lastChangeDirectionTime = Clock::Game();
    if (Random::Range(0.f, 1.f) <= 0.5f) return;
  }
  _ignoreStateList = Contains(kLeftSide, MSType) ? kLeftSide : kRightSide;
}
