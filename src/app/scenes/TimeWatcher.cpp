#include "app/scenes/TimeWatcher.h"

#include "core/events/Messenger.h"
#include "core/time/TimeManager.h"
#include "engine/object/Clock.h"
#include "hangar/Han.h"
#include "platform/Utility.h"
#include "profiles/records/WeekInfoProfile.h"
#include "server/calls/AsyncJsonRPC.h"
#include "server/player/ProfileMgr.h"

namespace Tarn {

/// The day, week and season a second before: many events still last in the second in which they end, and pages that
/// look then would keep them.
static GamePeriods PeriodsAt(double time) { return GamePeriods({time - 1, TimeManager::Inst()->Timezone}); }
/// Those at the time of the last reply, in whole seconds, as the server counts.
static GamePeriods Answered() { return PeriodsAt(std::floor(TimeManager::Inst()->LastSyncServerTimestamp_MS / 1000)); }

static double DeviceZone() {
  const DateTime now = Clock::Universal();
  return Clock::ToLocal(now).SecondsSince(now);
}

void TimeWatcher::Awake() { Messenger::AddListener("UserProfileUpdated", this, &TimeWatcher::OnUserProfileUpdate); }
void TimeWatcher::OnUserProfileUpdate() {
  if (_told) return;
  _told = Answered();
  _zone = DeviceZone();
}

void TimeWatcher::Update() {
  if (!_told || _isAsking || Clock::Real() < _nextCheck || !Han::Exist()) return;
  _nextCheck = Clock::Real() + 1;
  CheckDayUpdateInHangar();
}

void TimeWatcher::CheckDayUpdateInHangar() {
  if (PeriodsAt(TimeManager::Inst()->ServerTimestamp()) == *_told && DeviceZone() == _zone) return;
  if (Common::Utility::InternetReachabe()) TriggerDaySwitch();  // a machine that wakes up has no network yet
}

void TimeWatcher::TriggerDaySwitch() {
  _isAsking = true;
  AsyncJsonRPC::Request("UpdateUserProfile").Then([self = Ref(this), zone = DeviceZone()](const JsonRPCResult& reply) {
    self->_isAsking = false;
    if (reply.Success()) self->_pause.Reset();
    self->_nextCheck = Clock::Real() + self->_pause.Next();
    if (!reply.Success()) return;
    self->_zone = zone;
    // Where the server tells no time, its day counts as begun when it has begun here.
    const double now = TimeManager::Inst()->ServerTimestamp();
    const GamePeriods told = reply.ContainsKey("ServerTime") ? Answered() : PeriodsAt(now);
    if (told == self->_told) return;
    self->_told = told;
    ProfileMgr::Get<WeekInfoProfile>()->CheckoutThisWeek();
    Messenger::Broadcast("NewPeriod");
  });
}

}  // namespace Tarn
