#include "battle/units/weapons/TargetSpeed.h"

#include "battle/units/flight/FrameShare.h"
#include "engine/object/Clock.h"

void TargetSpeed::Follow(glm::vec3 place) {
  if (_place) {
    const float kept = 1 - FrameShare(0.25f);
    _way = _way * kept + place - *_place;
    _seconds = _seconds * kept + Clock::Frame();
  }
  _place = place;
}
glm::vec3 TargetSpeed::PerSecond() const { return _seconds > 0 ? _way / _seconds : glm::vec3(0); }
glm::vec3 TargetSpeed::Next() const { return _place.value_or(glm::vec3(0)) + PerSecond() * Clock::Frame(); }
