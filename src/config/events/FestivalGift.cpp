/*
 * Checks a shop offer against the trusted clock, counting its first moment but not its end.
 */
#include "config/events/FestivalGift.h"

#include "core/time/TimeManager.h"

bool FestivalGift::Effective() const {
  const DateTime now = Tarn::TimeManager::Inst()->ClientTrustyNowTime();
  return startTime <= now && now < EndTime();
}
