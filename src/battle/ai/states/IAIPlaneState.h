#pragma once
#include "battle/ai/states/AIPlaneStateType.h"
#include "engine/type/Object.h"

class AIPlaneEntity;

/// Something that a pilot does, or watches for. Each pilot uses one object of each kind again and again: `Enter` resets
/// it.
class IAIPlaneState : public Object {
 public:
  explicit IAIPlaneState(AIPlaneStateType stateType) : StateType(stateType) {}

  const AIPlaneStateType StateType;
  int Substep = 0;  // for states that have several steps

  virtual void Enter(AIPlaneEntity&) {}
  /// One frame. Only what a pilot always watches for (`reflexes/`) has a result: true when it takes the whole frame.
  virtual bool Excute(AIPlaneEntity& entity) = 0;
  virtual void Exit(AIPlaneEntity&) {}
};
