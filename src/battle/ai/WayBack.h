#pragma once
#include <functional>
#include <glm/gtc/quaternion.hpp>

class IAIPlaneEntity;

/// Turns a plane back that has left the arena.
class WayBack {
 public:
  explicit WayBack(float limitY) : _limitY(limitY) {}
  /// One frame. True while it steers the plane. Calls `hasReturned` once the plane is inside again.
  bool Steer(IAIPlaneEntity& entity, const std::function<void()>& hasReturned);

 private:
  const float _limitY;
  double _avoidUntil = 0;
  glm::quat _targetRotation{1, 0, 0, 0};
  bool _isAvoiding = false;
};
