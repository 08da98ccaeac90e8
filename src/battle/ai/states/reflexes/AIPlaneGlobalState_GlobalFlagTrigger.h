#pragma once
#include "battle/ai/states/IAIPlaneState.h"

/// Looks after the flags now and then: whoever carries one brings it home, others escort him, and lost flags are
/// fetched.
class AIPlaneGlobalState_GlobalFlagTrigger : public IAIPlaneState {
 public:
  AIPlaneGlobalState_GlobalFlagTrigger() : IAIPlaneState(AIPlaneStateType::GlobalFlagTrigger) {}
  void Enter(AIPlaneEntity& entity) override;
  bool Excute(AIPlaneEntity& entity) override;

 private:
  // Each says whether it has changed the pilot's state.
  static bool CheckCarrier(AIPlaneEntity& entity);
  static bool CheckEscort(AIPlaneEntity& entity);
  static bool CheckRecovery(AIPlaneEntity& entity);

  double _nextCarrierTime = 0, _nextEscortTime = 0, _nextRecoveryTime = 0;
};
