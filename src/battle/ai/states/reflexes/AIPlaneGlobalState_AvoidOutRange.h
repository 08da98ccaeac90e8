#pragma once
#include "battle/ai/WayBack.h"
#include "battle/ai/states/IAIPlaneState.h"

/// Turns back when the plane has left the arena.
class AIPlaneGlobalState_AvoidOutRange : public IAIPlaneState {
 public:
  AIPlaneGlobalState_AvoidOutRange() : IAIPlaneState(AIPlaneStateType::AvoidOutRange) {}
  bool Excute(AIPlaneEntity& entity) override;

 private:
  WayBack _wayBack{4000};
};
