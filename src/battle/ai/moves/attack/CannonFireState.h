#pragma once
#include <glm/gtc/quaternion.hpp>

#include "battle/ai/moves/State.h"

/// Aims for a second, and then fires until the cannon is hot or the target has got away.
class CannonFireState : public State {
 public:
  void AIEnter(AIEntity& entity) override;
  bool AIExcute(AIEntity& entity) override;
  void AIExit(AIEntity& entity) override;

 private:
  void RotateTowardCannonTarget(AIEntity& entity);
  /// Two planes that meet nose to nose pass each other.
  void WatchForPassing(const AIEntity& entity);
  void CannonFire(AIEntity& entity);

  double _lastCannonFireTime = 0;
  bool _isDoingCannonFire = false;
  bool _isVeryNear_200 = false, _isVeryNear_100 = false;
  bool _isVeryNearRotating = false;
  glm::quat _veryNearRotation{1, 0, 0, 0};
};
