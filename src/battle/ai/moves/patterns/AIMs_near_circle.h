/*
 * Declares the circling move, which keeps its points and its progress between frames.
 */
#pragma once
#include <array>

#include "battle/ai/moves/patterns/AIMoveStateBeta.h"

/// Flies around six points beside the target, and then away.
class AIMs_near_circle : public AIMoveStateBeta {
 public:
  using AIMoveStateBeta::AIMoveStateBeta;
  void AIEnter(AIEntity& entity) override;

 protected:
  void Fly(AIEntity& entity) override;

 private:
  void getCirclePoints(const AIEntity& entity);
  void FollowPoints(AIEntity& entity);

  std::array<glm::vec3, 6> _nearCirclePoints{};
  // Starts at 1 because point 0 lies at the pilot's own place, apart from height.
  size_t _next = 1;
  double _lastRotateTime = 0;
  bool _isStepTwoStart = false;
};
