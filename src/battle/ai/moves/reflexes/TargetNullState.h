#pragma once
#include "battle/ai/moves/State.h"

/// The nearest enemy is always the pilot's target.
class TargetNullState : public State {
 public:
  bool AIExcute(AIEntity& entity) override;
};
