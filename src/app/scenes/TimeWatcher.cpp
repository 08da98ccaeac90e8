#include "app/scenes/TimeWatcher.h"

#include "core/events/Messenger.h"
#include "core/time/TimeManager.h"
#include "engine/object/Clock.h"
#include "hangar/Han.h"
#include "platform/Utility.h"
#include "server/calls/Client.h"

namespace Tarn {

void TimeWatcher::Awake() { Messenger::AddListener("UserProfileUpdated", this, &TimeWatcher::OnUserProfileUpdate); }

void TimeWatcher::OnUserProfileUpdate() {
  constexpr int kMargin = 2;  // seconds that the server's clock may be behind
  inited = true;
  recordDayInHangar = TimeManager::Inst()->ClientTrustyNowTime();
  nextCheckDayUpdateTime = Clock::Real() + TimeManager::CalcSecondsToNextDay(recordDayInHangar) + kMargin;
}

void TimeWatcher::Update() {
  if (!inited || Clock::Real() <= nextCheckDayUpdateTime || !Han::Exist()) return;
  nextCheckDayUpdateTime = Clock::Real() + 3;
  CheckDayUpdateInHangar();
}

void TimeWatcher::CheckDayUpdateInHangar() {
  if (TimeManager::IsSameDay(TimeManager::Inst()->ClientTrustyNowTime(), recordDayInHangar)) return;
  if (Common::Utility::InternetReachabe()) TriggerDaySwitch();  // a machine that wakes up has no network yet
}

void TimeWatcher::TriggerDaySwitch() {
  recordDayInHangar = TimeManager::Inst()->ClientTrustyNowTime();
  if (Clock::Real() - lastRequestUpdateUserProfileTime <= 5) return;
  lastRequestUpdateUserProfileTime = Clock::Real();
  Client::Request("UpdateUserProfile");
}

}  // namespace Tarn
