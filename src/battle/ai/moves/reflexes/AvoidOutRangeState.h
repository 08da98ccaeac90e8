#pragma once
#include <glm/gtc/quaternion.hpp>

#include "battle/ai/moves/State.h"

/// Turns back when the plane has left the arena.
class AvoidOutRangeState : public State {
 public:
  bool AIExcute(AIEntity& entity) override;

 private:
  double _avoidUntil = 0;
  glm::quat _targetRotation{1, 0, 0, 0};
  bool _isAvoiding = false;
};
