#pragma once
#include "engine/type/Object.h"

class AIEntity;

/// Something that a pilot does, or watches for. Each pilot uses one object of each kind again and again: `AIEnter`
/// resets it.
class State : public Object {
 public:
  virtual void AIEnter(AIEntity&) {}
  /// One frame. Only what a pilot always watches for (`reflexes/`) has a result: true when it takes the whole frame.
  virtual bool AIExcute(AIEntity& entity) = 0;
  virtual void AIExit(AIEntity&) {}
};
