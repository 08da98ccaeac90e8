#pragma once
#include <glm/gtc/quaternion.hpp>

#include "battle/ai/moves/State.h"

/// Climbs when the plane is too low.
class AvoidTerrianByHeightState : public State {
 public:
  bool AIExcute(AIEntity& entity) override;

 private:
  double _avoidUntil = 0;
  glm::quat _targetRot{1, 0, 0, 0};
  bool _isAvoiding = false;
};
