#pragma once
#include <vector>

#include "battle/ai/AerobaticFlight.h"
#include "battle/ai/states/AIStatePicker.h"
#include "battle/ai/states/IAIPlaneState.h"

/// One state at a time, beside what the pilot flies.
class AIPlaneSimpleStateMachine : public Object {
 public:
  explicit AIPlaneSimpleStateMachine(AIPlaneEntity& entity) : _entity(entity) {}

  Ref<IAIPlaneState> CurrentState;
  AIPlaneStateType CurrentStateType() const;

  /// None leaves it empty.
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

  // ---- what he flies
  Ref<IAIPlaneState> CurrentState;
  AIPlaneStateType CurrentStateType() const;
  void EnterState(AIPlaneStateType type);
  /// Chooses the next one. Whoever is asked too often in a moment flies anywhere for a while.
  void ReselectState();

  // ---- manoeuvres
  /// Nothing while he flies one.
  void StartAerobatic(AIAerobaticType type);
  AerobaticFlight Aerobatic;

 private:
  AIPlaneEntity& _entity;
  std::vector<Ref<IAIPlaneState>> _globalStateList;
  double _lastReselectStateTime = 0;
  int _reselectStateTimesInShortPeriod = 0;
};
