#pragma once
#include "engine/type/Object.h"

class AIEntity;

/// Something that a pilot does, or watches for. He has one object of each kind, so entering begins anew.
class State : public Object {
 public:
  virtual void AIEnter(AIEntity&) {}
  /// One frame. What a pilot always watches for says true when it takes the whole frame.
  virtual bool AIExcute(AIEntity& entity) = 0;
  virtual void AIExit(AIEntity&) {}
};
