#pragma once
#include <cmath>

class AIEntity;

/// Notices missiles that are aimed at a pilot's plane. He looks out for them now and then, but not for some seconds
/// after he has noticed one.
class MissileWatch {
 public:
  /// Whether the pilot notices a missile within `distance` at this moment.
  bool Notices(const AIEntity& entity, float distance = INFINITY);
  void Rest();

 private:
  double _nextDetectMissileTime = 0;
};
