#pragma once
#include <cmath>

class AIEntity;

/// Notices missiles that are aimed at a pilot's plane: he looks now and then, and after one for some seconds no more.
class MissileWatch {
 public:
  /// Whether he notices one at this moment, within a distance.
  bool Notices(const AIEntity& entity, float distance = INFINITY);
  void Rest();

 private:
  double _nextDetectMissileTime = 0;
};
