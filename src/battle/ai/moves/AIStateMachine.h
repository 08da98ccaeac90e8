#pragma once
#include <map>
#include <vector>

#include "battle/ai/moves/AIMoveStateType.h"
#include "battle/ai/moves/State.h"

class AIMoveStateBeta;
struct AIMoveStateParam;

/// Decides what a pilot does: what he always watches for comes first, and then his move or attack.
class AIStateMachine : public Object {
 public:
  explicit AIStateMachine(AIEntity& ownerEntity);

  Ref<State> currentState;

  void machineExcute();
  void ChangeState(const Ref<State>& state);

  // ---- moves
  /// Begins a move that fits where the pilot is now. Without `ignored` he crosses his target's way only when he faces
  /// the target.
  void SwitchState();
  void SwitchState(AIMoveStateTypes ignored);
  /// Begins this move, or its twin on the other side of the target.
  void ChangeMoveToState(AIMoveStateType moveStateType);
  /// None during an attack.
  Ref<AIMoveStateBeta> CurrentMove() const;

  // ---- attacks
  void EnterSearchTargetState();
  void EnterFireCannonState();
  void EnterFireMissileState();

 private:
  AIMoveStateType ModifyStateType(AIMoveStateType originStateType) const;
  static Ref<AIMoveStateBeta> CreateMoveState(AIMoveStateType moveStateType);

  AIEntity& _ownerEntity;
  std::vector<Ref<State>> _globalStateList;
  std::map<AIMoveStateType, Ref<AIMoveStateBeta>> _moveStateDic;
  Ref<State> _searchTargetState, _fireCannonState, _fireMissileState;
};
