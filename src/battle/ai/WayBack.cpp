/*
 * Notices when a plane is above the height limit or more than 8000 from the vertical axis, and
 * then turns it towards the middle for six seconds.
 */
#include "battle/ai/WayBack.h"

#include "battle/ai/AIUtilities.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"

bool WayBack::Steer(IAIPlaneEntity& entity, const std::function<void()>& hasReturned) {
  constexpr glm::vec3 kMiddle{0, 1500, 0};
  constexpr float kRadius = 8000, kRotateSpeed = 40;
  constexpr double kTurn = 6;  // seconds
  if (Clock::Game() < _avoidUntil) {
    AIUtilities::RotateTowardRotation(entity, _targetRotation, kRotateSpeed);
    return true;
  }
  const glm::vec3 place = entity.AITrans->Position();
  if (place.y > _limitY || glm::length(glm::vec2(place.x, place.z)) > kRadius) {
    // At 40 degrees a second this allows 240 degrees, enough to turn right round.
    _avoidUntil = Clock::Game() + kTurn;
    _targetRotation = LookRotation(kMiddle - place);
    _isAvoiding = true;
    return true;
  }
  // A plane still outside after its turn starts another one above and does not get here.
  if (_isAvoiding) hasReturned();
  _isAvoiding = false;
  return false;
}
