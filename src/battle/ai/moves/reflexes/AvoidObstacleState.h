#pragma once
#include "battle/ai/moves/State.h"

/// Pulls up near hills and the sea and before other planes, and then flies straight on for some seconds.
class AvoidObstacleState : public State {
 public:
  bool AIExcute(AIEntity& entity) override;

 private:
  double _lastDetectTime = 0;
  double _sustainAfterAvoidingTo = 0;
  bool _isFindObstacle = false;
  bool _isAvoiding = false;  // until the pilot flies by moves again
};
