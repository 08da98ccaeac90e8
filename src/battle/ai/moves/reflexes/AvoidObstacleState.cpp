#include "battle/ai/moves/reflexes/AvoidObstacleState.h"

#include <algorithm>

#include "battle/ai/AIUtilities.h"
#include "battle/ai/moves/AIEntity.h"
#include "battle/ai/moves/AIStateMachine.h"
#include "core/LayerMgr.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"
#include "engine/physics/Raycast.h"

/// Feels ahead, to both sides, up and down. The rays begin beside the plane, so that none meets it. Planes count only
/// ahead: two side by side would both pull up, stay side by side, and climb out of everybody's reach.
static bool FeelsObstacle(const SceneObject& plane) {
  using Tarn::LayerMgr;
  constexpr int kGround = LayerMgr::LayerMask_Terrain | LayerMgr::LayerMask_Water;
  constexpr int kAhead = kGround | LayerMgr::LayerMask_FightUnit;
  constexpr float kBeside = 10, kLength = 500;
  const glm::vec3 ahead = plane.Forward(), right = plane.Right(), up = plane.Up();
  const struct {
    glm::vec3 from, way;
    int layers;
  } feelers[] = {{-right, ahead, kAhead},   {right, ahead, kAhead},  {up, up, kGround},
                 {-right, -right, kGround}, {right, right, kGround}, {-up, -up, kGround}};
  return std::ranges::any_of(feelers, [&](const auto& feeler) {
    return bool(Raycast(plane.Position() + feeler.from * kBeside, feeler.way, kLength, feeler.layers));
  });
}

bool AvoidObstacleState::AIExcute(AIEntity& entity) {
  constexpr double kDetectInterval = 0.15, kStraightAfterwards = 6;
  constexpr float kRotateSpeed = 45;
  const double now = Clock::Game();
  if (now > _lastDetectTime + kDetectInterval) {
    _lastDetectTime = now;
    _isFindObstacle = FeelsObstacle(*entity.AITrans);
  }
  if (_isFindObstacle) {
    AIUtilities::RotateTowardRotation(entity, AIUtilities::Upwards(entity), kRotateSpeed);
    _isAvoiding = true;
    _sustainAfterAvoidingTo = now + kStraightAfterwards;
    return true;
  }
  if (_isAvoiding && now > _sustainAfterAvoidingTo) {
    _isAvoiding = false;
    entity.sm->SwitchState();
  }
  return _isAvoiding;
}
