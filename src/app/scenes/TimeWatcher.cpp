#include "app/scenes/TimeWatcher.h"

#include "core/events/Messenger.h"
#include "core/time/TimeManager.h"
#include "engine/object/Clock.h"
#include "hangar/Han.h"
#include "server/calls/Client.h"

namespace Tarn {

void TimeWatcher::Awake() { Messenger::AddListener("UserProfileUpdated", this, &TimeWatcher::OnUserProfileUpdate); }

void TimeWatcher::OnUserProfileUpdate() {
  constexpr int kMargin = 2;  // seconds that the server's clock may be behind
  inited = true;
  recordDayInHangar = TimeManager::Inst()->ClientTrustyNowTime();
  nextCheckDayUpdateTime = Clock::Game() + TimeManager::CalcSecondsToNextDay(recordDayInHangar) + kMargin;
}

void TimeWatcher::Update() {
  if (!inited || Clock::Game() <= nextCheckDayUpdateTime || !Han::Exist()) return;
  nextCheckDayUpdateTime = Clock::Game() + 3;
  CheckDayUpdateInHangar();
}

void TimeWatcher::CheckDayUpdateInHangar() {
  if (!TimeManager::IsSameDay(TimeManager::Inst()->ClientTrustyNowTime(), recordDayInHangar)) TriggerDaySwitch();
}

void TimeWatcher::TriggerDaySwitch() {
  recordDayInHangar = TimeManager::Inst()->ClientTrustyNowTime();
  if (Clock::Game() - lastRequestUpdateUserProfileTime <= 5) return;
  lastRequestUpdateUserProfileTime = Clock::Game();
  Client::Request("UpdateUserProfile");
}

}  // namespace Tarn
