#include "battle/ai/moves/reflexes/AvoidOutRangeState.h"

#include "battle/ai/AIUtilities.h"
#include "battle/ai/moves/AIEntity.h"
#include "battle/ai/moves/AIStateMachine.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"

static constexpr glm::vec3 kMiddle{0, 1500, 0};

static bool IsOutside(glm::vec3 place) {
  constexpr float kRadius = 8000, kHeight = 3000;
  return place.y > kHeight || glm::length(glm::vec2(place.x, place.z)) > kRadius;
}

bool AvoidOutRangeState::AIExcute(AIEntity& entity) {
  constexpr float kRotateSpeed = 40;
  constexpr double kWayBack = 6;  // seconds
  if (entity.isInAerobatic) return false;
  if (Clock::Game() < _avoidUntil) {
    AIUtilities::RotateTowardRotation(entity, _targetRotation, kRotateSpeed);
    return true;
  }
  if (const glm::vec3 place = entity.AITrans->Position(); IsOutside(place)) {
    _avoidUntil = Clock::Game() + kWayBack;
    _targetRotation = LookRotation(kMiddle - place);
    _isAvoiding = true;
    return true;
  }
  if (_isAvoiding) entity.sm->SwitchState();
  _isAvoiding = false;
  return false;
}
