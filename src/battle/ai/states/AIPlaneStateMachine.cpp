/*
 * Runs the pilot's states in layers. The global states are asked first, and one that returns true
 * keeps the current state from running; the search for targets and then the weapons run in any
 * case. InitStateMachine must come before the first ExcuteMachine, since it fills the list and
 * enters the first states. The state objects belong to the entity's cache, so changing state only
 * calls Exit and Enter.
 */
#include "battle/ai/states/AIPlaneStateMachine.h"

#include "battle/ai/states/AIPlaneEntity.h"
#include "battle/ai/states/behaviour/AIPlaneState_CfgState.h"
#include "battle/flow/BattleContext.h"
#include "engine/object/Clock.h"

using enum AIPlaneStateType;

// ---------------------------------------------------------------- beside what the pilot flies

AIPlaneStateType AIPlaneSimpleStateMachine::CurrentStateType() const {
  return CurrentState ? CurrentState->StateType : Null;
}
void AIPlaneSimpleStateMachine::EnterState(const Ref<IAIPlaneState>& state) {
  if (CurrentState) CurrentState->Exit(_entity);
  // Set before Enter, so the new state is already current while it is being entered. Entering the
  // same state again exits and restarts it.
  CurrentState = state;
  if (state) state->Enter(_entity);
}
void AIPlaneSimpleStateMachine::EnterState(AIPlaneStateType type) { EnterState(_entity.InstanceState(type)); }
void AIPlaneSimpleStateMachine::ExcuteMachine() {
  // The copy keeps the state alive if it switches to another one while it runs.
  if (const auto state = CurrentState) state->Excute(_entity);
}

// ---------------------------------------------------------------- the whole pilot

AIPlaneStateMachine::AIPlaneStateMachine(AIPlaneEntity& aiEntity)
    : FireStateMachine(New<AIPlaneSimpleStateMachine>(aiEntity)),
      SearchTargetStateMachine(New<AIPlaneSimpleStateMachine>(aiEntity)),
      StatePicker(aiEntity),
      _entity(aiEntity) {}

void AIPlaneStateMachine::InitStateMachine() {
  // The order is the priority: a state that returns true hides those after it for that frame.
  for (const auto type : {GlobalFirst, SpeedAdjust, AvoidObstacleV5, AvoidOutRange, GlobalAerobatic, GlobalFlagTrigger,
                          GlobalEtcTrigger}) {
    if (type == GlobalFlagTrigger && !BattleContext::HasBattleFlag()) continue;
    _globalStateList.push_back(_entity.InstanceState(type));
  }
  for (const auto& state : _globalStateList) state->Enter(_entity);
  FireStateMachine->EnterState(Fire_PrepareFire);
  SearchTargetStateMachine->EnterState(SearchTarget_Default);
  EnterState(Init);
}

void AIPlaneStateMachine::ExcuteMachine() {
  // Stops at the first true. CurrentState is read only afterwards, so a switch made by a global
  // state that returns false takes effect in the same frame.
  const bool isHandled = std::ranges::any_of(_globalStateList, [&](const auto& s) { return s->Excute(_entity); });
  if (const auto state = CurrentState; state && !isHandled) state->Excute(_entity);
  SearchTargetStateMachine->ExcuteMachine();
  FireStateMachine->ExcuteMachine();
}

void AIPlaneStateMachine::ClearAllState() {
  for (const auto& state : _globalStateList) state->Exit(_entity);
  _globalStateList.clear();
  if (CurrentState) CurrentState->Exit(_entity);
  CurrentState = nullptr;
  // The null state still lets the old one exit. After this, ExcuteMachine finds nothing to run.
  FireStateMachine->EnterState(nullptr);
  SearchTargetStateMachine->EnterState(nullptr);
}

AIPlaneStateType AIPlaneStateMachine::CurrentStateType() const { return CurrentState ? CurrentState->StateType : Null; }

void AIPlaneStateMachine::EnterState(AIPlaneStateType type) {
  if (CurrentState) CurrentState->Exit(_entity);
  CurrentState = _entity.InstanceState(type);
  CurrentState->Enter(_entity);
  const auto chosen = CurrentState.As<AIPlaneState_CfgState>();  // entering may have led on to another one
  // States of any other kind bring the regular speed back, so a former state's setting does not
  // linger.
  _entity.SpeedStatus = chosen ? chosen->SpeedStatus : AIPlaneSpeedStatus::regular;
}

void AIPlaneStateMachine::ReselectState() {
  constexpr double kMoment = 0.1;
  constexpr int kMostInAMoment = 2;
  const AIPlaneStateType type = StatePicker.PickAIStateType();
  const double now = Clock::Game();
  const bool isSoon = now - _lastReselectStateTime < kMoment;
  // Four choices, each less than 0.1 seconds after the one before, count 0, 1, 2 and 3; the fourth
  // leads to FallBack. This ends a chain of states that give up as soon as they are entered.
  _reselectStateTimesInShortPeriod = isSoon ? _reselectStateTimesInShortPeriod + 1 : 0;
  // Stored before EnterState, because entering a state may lead straight back here.
  _lastReselectStateTime = now;
  EnterState(_reselectStateTimesInShortPeriod > kMostInAMoment || type == Null ? FallBack : type);
}

void AIPlaneStateMachine::StartAerobatic(AIAerobaticType type) {
  if (Aerobatic.Type == AIAerobaticType::none) Aerobatic.Start(_entity, type);
}
