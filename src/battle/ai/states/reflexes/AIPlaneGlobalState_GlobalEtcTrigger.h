/*
 * Keeps a single timer, set on entry, for the regular look at how many units surround the target.
 */
#pragma once
#include "battle/ai/states/IAIPlaneState.h"

/// Leaves the crowd where everyone fights everyone.
class AIPlaneGlobalState_GlobalEtcTrigger : public IAIPlaneState {
 public:
  AIPlaneGlobalState_GlobalEtcTrigger() : IAIPlaneState(AIPlaneStateType::GlobalEtcTrigger) {}
  void Enter(AIPlaneEntity& entity) override;
  bool Excute(AIPlaneEntity& entity) override;

 private:
  double _nextCheckMeleeTime = 0;
};
