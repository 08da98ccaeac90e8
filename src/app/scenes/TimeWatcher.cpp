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

/// At the time of the last reply, in whole seconds, as the server counts.
static GamePeriods Answered() {
  const auto clock = TimeManager::Inst();
  return GamePeriods({std::floor(clock->LastSyncServerTimestamp_MS / 1000), clock->Timezone});
}

void TimeWatcher::Awake() { Messenger::AddListener("UserProfileUpdated", this, &TimeWatcher::OnUserProfileUpdate); }
void TimeWatcher::OnUserProfileUpdate() {
  if (!_told) _told = Answered();
}

void TimeWatcher::Update() {
  if (!_told || _isAsking || Clock::Real() < _nextCheck || !Han::Exist()) return;
  _nextCheck = Clock::Real() + 1;
  CheckDayUpdateInHangar();
}

void TimeWatcher::CheckDayUpdateInHangar() {
  if (GamePeriods(TimeManager::Inst()->Player()) == *_told) return;
  if (Common::Utility::InternetReachabe()) TriggerDaySwitch();  // a machine that wakes up has no network yet
}

void TimeWatcher::TriggerDaySwitch() {
  _isAsking = true;
  AsyncJsonRPC::Request("UpdateUserProfile").Then([self = Ref(this)](const JsonRPCResult& reply) {
    constexpr double kPause = 3;
    self->_isAsking = false;
    self->_nextCheck = Clock::Real() + kPause;
    if (!reply.Success() || Answered() == self->_told) return;
    self->_told = Answered();
    ProfileMgr::Get<WeekInfoProfile>()->CheckoutThisWeek();
    Messenger::Broadcast("NewPeriod");
  });
}

}  // namespace Tarn
