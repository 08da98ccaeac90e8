#pragma once
#include "battle/ai/moves/State.h"

/// Chooses the plane's speed: it brakes behind a target, and hurries when somebody is behind it.
class AdjustSpeedState : public State {
 public:
  bool AIExcute(AIEntity& entity) override;
};
