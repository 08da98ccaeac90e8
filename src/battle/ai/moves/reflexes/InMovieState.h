#pragma once
#include "battle/ai/moves/State.h"

/// While a film plays, the pilot does nothing.
class InMovieState : public State {
 public:
  bool AIExcute(AIEntity& entity) override;
};
