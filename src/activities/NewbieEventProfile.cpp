#include "activities/NewbieEventProfile.h"

#include "core/time/TimeManager.h"
#include "server/player/ProfileUtils.h"

using Tarn::TimeManager;

void NewbieEventProfile::LoadTimes(const Dictionary& record, double duration) {
  RegisterTime = TimeManager::CheckTime(record.GetDouble("reg"));
  _end = ProfileUtils::EndOfNewbieEvent(RegisterTime, duration);
}
bool NewbieEventProfile::IsOutOfDate() const { return _end < TimeManager::Inst()->ServerTimestamp(); }
