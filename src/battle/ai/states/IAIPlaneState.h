#pragma once
#include "battle/ai/states/AIPlaneStateType.h"
#include "engine/type/Object.h"

class AIPlaneEntity;

/// Something that a pilot does, or watches for. He has one object of each kind, so entering begins anew.
class IAIPlaneState : public Object {
 public:
  explicit IAIPlaneState(AIPlaneStateType stateType) : StateType(stateType) {}

  const AIPlaneStateType StateType;
  int Substep = 0;  // of those that have steps

  virtual void Enter(AIPlaneEntity&) {}
  /// One frame. What a pilot always watches for says true when it takes the whole frame.
  virtual bool Excute(AIPlaneEntity& entity) = 0;
  virtual void Exit(AIPlaneEntity&) {}
};
