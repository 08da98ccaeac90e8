/*
 * Keeps a fading sum of the way flown and of the time it took; their quotient is the speed, and
 * `Next` uses it to lead the smoothed place by one frame.
 */
#include "battle/units/weapons/TargetSpeed.h"

#include "battle/units/flight/FrameShare.h"
#include "engine/object/Clock.h"

void TargetSpeed::Follow(glm::vec3 place) {
  const float share = FrameShare(_share);
  if (_last) {
    // Way and time fade by the same share, so long and short frames weigh by their length. With
    // share 0.25, sums of 8 m and 2 s and a new step of 1 m in 0.5 s become 7 m and 2 s: 3.5 m per
    // second.
    _way = _way * (1 - share) + place - *_last;
    _seconds = _seconds * (1 - share) + Clock::Frame();
  }
  // `Next` has to run after the sums are updated but while `_place` is still the old one: the old
  // place is moved on by the speed, then pulled towards the new one. The first call has no speed
  // yet and takes the place as it is.
  _place = _last ? glm::mix(Next(), place, share) : place;
  _last = place;
}
// Until a second place has come in there is no time to divide by, and the speed is zero.
glm::vec3 TargetSpeed::PerSecond() const { return _seconds > 0 ? _way / _seconds : glm::vec3(0); }
glm::vec3 TargetSpeed::Next() const { return _place + PerSecond() * Clock::Frame(); }
