#include "config/events/FestivalGift.h"

#include "engine/object/Clock.h"

bool FestivalGift::Effective() const {
  const DateTime now = Clock::Local();
  return startTime <= now && now < EndTime();
}
