#include "battle/units/weapons/TargetSpeed.h"

#include <utility>

#include "battle/units/flight/FrameShare.h"

void TargetSpeed::Begin(glm::vec3 place) {
  _place = place;
  _way = glm::vec3(0);
  _seconds = 0;
}

glm::vec3 TargetSpeed::Follow(glm::vec3 place, float seconds) {
  const float kept = 1 - FrameShare(0.25f);
  _way = _way * kept + place - std::exchange(_place, place);
  _seconds = _seconds * kept + seconds;
  return _seconds > 0 ? _way / _seconds : glm::vec3(0);
}
