#pragma once
#include "battle/ai/WayBack.h"
#include "battle/ai/moves/State.h"

/// Turns back when the plane has left the arena.
class AvoidOutRangeState : public State {
 public:
  bool AIExcute(AIEntity& entity) override;

 private:
  WayBack _wayBack{3000};
};
