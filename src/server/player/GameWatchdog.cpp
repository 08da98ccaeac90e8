#include "server/player/GameWatchdog.h"

#include "core/SGData.h"
#include "engine/object/Clock.h"
#include "hangar/Han.h"
#include "platform/RoleDataManager.h"
#include "profiles/records/AchievementProfile.h"
#include "server/calls/Client.h"
#include "server/player/ProfileMgr.h"
#include "ui/pages/PageMgr.h"

using Tarn::DataScope, Tarn::SGData;

static constexpr const char* kPlayerUpgrade = "GWE_PlayerUpgrade";
static constexpr const char* kUpdateUserProfile = "GWE_UpdateUserProfile";
static std::optional<double> refreshAchievementAt;  // game time

void GameWatchdog::PutEvent_PlayerUpgrade(int level) { SGData::Put(kPlayerUpgrade, level, DataScope::Scene); }
void GameWatchdog::SeekEvent_PlayerUpgrade() {
  if (!SGData::HasKey(kPlayerUpgrade, DataScope::Scene)) return;
  const int level = SGData::PopInt(kPlayerUpgrade, 0, DataScope::Scene);
  PageMgr::ShowPopPage("LevelUpPage", {{"level", level}, {"isLevelUp", true}});
  RoleDataManager::SubmitUserData();
}

void GameWatchdog::PutEvent_RequestUpdateUserProfile() {
  SGData::Put(kUpdateUserProfile, true, DataScope::Game);
  SGData::Pop("Mark_WaitServerResponse", DataScope::Game);
  if (Han::Exist()) SeekEvent_RequestUpdateUserProfile();
}
bool GameWatchdog::SeekEvent_RequestUpdateUserProfile() {
  if (!SGData::HasKey(kUpdateUserProfile, DataScope::Game)) return false;
  SGData::Pop(kUpdateUserProfile, DataScope::Game);
  Client::RequestQuietly("UpdateUserProfile");
  return true;
}

void GameWatchdog::RefreshAchievementDelay(float delay) { refreshAchievementAt = Clock::Game() + delay; }
void GameWatchdog::Update() {
  if (!refreshAchievementAt || Clock::Game() <= *refreshAchievementAt) return;
  refreshAchievementAt.reset();
  ProfileMgr::Get<AchievementProfile>()->RefreshAchievement();
}
