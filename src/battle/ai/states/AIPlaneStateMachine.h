#pragma once
#include <vector>

#include "battle/ai/AerobaticFlight.h"
#include "battle/ai/states/AIStatePicker.h"
#include "battle/ai/states/IAIPlaneState.h"

/// Runs one state at a time, beside what the pilot flies: his weapons, or his search for targets.
class AIPlaneSimpleStateMachine : public Object {
 public:
  explicit AIPlaneSimpleStateMachine(AIPlaneEntity& entity) : _entity(entity) {}

  Ref<IAIPlaneState> CurrentState;
  AIPlaneStateType CurrentStateType() const;

  /// With none, the machine has no state.
  void EnterState(const Ref<IAIPlaneState>& state);
  void EnterState(AIPlaneStateType type);
  void ExcuteMachine();

 private:
  AIPlaneEntity& _entity;
};

/// Decides what a pilot does: what he always watches for comes first, and then what he flies. Weapons and the search
/// for targets go on beside that.
class AIPlaneStateMachine : public Object {
 public:
  explicit AIPlaneStateMachine(AIPlaneEntity& aiEntity);

  Ref<AIPlaneSimpleStateMachine> FireStateMachine, SearchTargetStateMachine;
  AIStatePicker StatePicker;

  void InitStateMachine();
  void ExcuteMachine();
  void ClearAllState();

  // ---- what the pilot flies
  Ref<IAIPlaneState> CurrentState;
  AIPlaneStateType CurrentStateType() const;
  void EnterState(AIPlaneStateType type);
  /// Chooses the next state. After too many choices within a moment, the pilot flies anywhere for a while.
  void ReselectState();

  // ---- manoeuvres
  /// Does nothing while the pilot already flies one.
  void StartAerobatic(AIAerobaticType type);
  AerobaticFlight Aerobatic;

 private:
  AIPlaneEntity& _entity;
  std::vector<Ref<IAIPlaneState>> _globalStateList;
  double _lastReselectStateTime = 0;
  int _reselectStateTimesInShortPeriod = 0;
};
