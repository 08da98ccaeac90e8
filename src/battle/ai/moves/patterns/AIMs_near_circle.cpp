/*
 * Circles beside the target for 8 seconds and then leaves on a fixed heading for 8 more. AIEnter
 * lays out the points once, so the circle doesn't follow the target. It doesn't call the base
 * version, so SpeedScale stays 1 and no sustain time is drawn.
 */
#include "battle/ai/moves/patterns/AIMs_near_circle.h"

#include "battle/ai/moves/AIEntity.h"
#include "battle/ai/moves/AIStateMachine.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"

static constexpr double kCircling = 8, kLeaving = 8;  // seconds

void AIMs_near_circle::AIEnter(AIEntity& entity) {
  entity.lastEnterStateTime = Clock::Game();
  _isStepTwoStart = false;
  _next = 1;
  getCirclePoints(entity);
}

void AIMs_near_circle::Fly(AIEntity& entity) {
  const double seconds = SecondsIn(entity);
  if (seconds > kCircling + kLeaving) return entity.sm->SwitchState();
  if (seconds <= kCircling) return FollowPoints(entity);
  // The heading is taken once, when the circling ends.
  if (!_isStepTwoStart) entity.lastRunAwayQuaternion = GetRotationByMoveStateType(entity);
  _isStepTwoStart = true;
  Steer(entity);
}

/// A hexagon that begins at the pilot. Its middle lies towards the target.
void AIMs_near_circle::getCirclePoints(const AIEntity& entity) {
  constexpr float kEdge = 400;
  if (!entity.AttackTarget) return;
  const glm::vec3 own = entity.AITrans->Position(), target = entity.AttackTarget->Position();
  const glm::vec3 out = Normal(glm::vec3(own.x - target.x, 0, own.z - target.z)) * kEdge;
  const glm::vec3 middle = glm::vec3(own.x, (own.y + target.y) / 2, own.z) - out;
  for (size_t i = 0; i < _nearCirclePoints.size(); i++) {
    // With the pilot at (1000, 300, 0) and the target at (0, 100, 0), the middle is (600, 200, 0)
    // and point 0 is (1000, 200, 0).
    _nearCirclePoints[i] = middle + Euler(0, static_cast<float>(i) * (IsLeft() ? -60.f : 60.f), 0) * out;
  }
}

void AIMs_near_circle::FollowPoints(AIEntity& entity) {
  constexpr float kNear = 150;
  constexpr double kLookAgain = 0.3;
  const auto way = [&] { return _nearCirclePoints[_next] - entity.AITrans->Position(); };
  const bool isThere = glm::length(way()) < kNear;
  if (isThere) _next = (_next + 1) % _nearCirclePoints.size();
  // A new heading is set at once on reaching a point, otherwise only every 0.3 seconds.
  if (isThere || Clock::Game() > _lastRotateTime + kLookAgain) {
    entity.lastRunAwayQuaternion = LookRotation(way());
    _lastRotateTime = Clock::Game();
  }
  Steer(entity);
}
