#pragma once
#include <glm/gtc/quaternion.hpp>

#include "battle/ai/moves/State.h"

/// Turns the nose on the target until it can be shot at.
class SearchTargetState : public State {
 public:
  void AIEnter(AIEntity& entity) override;
  bool AIExcute(AIEntity& entity) override;
  void AIExit(AIEntity& entity) override;

 private:
  /// A pilot's first attack is put off by some seconds, a different number each time.
  static double GetRandomFirstSearchWaitTime();
  bool IsWaitForFirstSearch(AIEntity& entity);
  /// The target is so near that the plane can't turn towards it in time: the two pass each other.
  bool PassesTarget(const AIEntity& entity);
  static void RotateTowardSearchTarget(AIEntity& entity);
  static bool CanSearchSpecialBack(AIEntity& entity);

  bool _isFirstEnterSearch = true;
  double _firstSearchWaitTime = 0;
  bool _isVeryNear = false;
  bool _isVeryNearRotating = false;
  glm::quat _veryNearRotation{1, 0, 0, 0};
};
