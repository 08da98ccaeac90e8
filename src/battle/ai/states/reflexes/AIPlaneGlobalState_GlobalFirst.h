#pragma once
#include "battle/ai/states/IAIPlaneState.h"

/// While a film plays, the pilot only flies ahead. He may still fire.
class AIPlaneGlobalState_GlobalFirst : public IAIPlaneState {
 public:
  AIPlaneGlobalState_GlobalFirst() : IAIPlaneState(AIPlaneStateType::GlobalFirst) {}
  bool Excute(AIPlaneEntity& entity) override;
};
