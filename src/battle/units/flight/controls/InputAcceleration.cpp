/*
 * Measures the device's smoothed pull along two axes set by `SetNeutralVector`, which has to run
 * before the tilt means anything.
 */
#include "battle/units/flight/controls/InputAcceleration.h"

#include "battle/units/flight/FrameShare.h"
#include "engine/input/Input.h"
#include "engine/object/Maths.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/ProfileMgr.h"

void InputAcceleration::SetNeutralVector() {
  const glm::vec3 pull = Input::RestingAcceleration();
  // Both axes stand at right angles to the resting pull, so that pose reads 0. A pull of (0, 0,
  // -1) gives `Az` (0, -1, 0) and `Ax` (1, 0, 0).
  Az = Normal({0, pull.z, -pull.y});
  Ax = Normal(glm::cross(Az, pull));
}

glm::vec3 InputAcceleration::StripNoise(glm::vec3 reading) {
  // With a count of 6, a sixth of the gap closes per sixtieth of a second.
  return _cacheResult += (reading - _cacheResult) * FrameShare(1 / static_cast<float>(inputSmoothCacheCnt));
}

glm::vec2 InputAcceleration::GetAcceleration() {
  const glm::vec3 pull = StripNoise(Input::Acceleration());
  const glm::vec2 tilt = glm::vec2(-glm::dot(pull, Az), glm::dot(pull, Ax)) * sensitivity / maxAcceleration;
  return ProfileMgr::LocalUserProfile()->IsRevertY ? tilt * glm::vec2(-1, 1) : tilt;
}

void InputAcceleration::DoUpdate() { currentAcceleration = glm::clamp(GetAcceleration(), -1.f, 1.f); }
void InputAcceleration::ResetInput() {
  currentAcceleration = {0, 0};
  _cacheResult = {0, 0, 0};
}
