#include "server/player/ProfileMgr.h"

#include "hangar/tutorials/TutorialMgr.h"
#include "profiles/records/CareerRecordMgr.h"
#include "server/player/LocalSettings.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/UserProfile.h"

int ProfileMgr::Logins = 0;
std::vector<RefBase*> ProfileMgr::_made;

Ref<LocalSettings> ProfileMgr::LocalSettings() {
  [[clang::no_destroy]] static const auto settings = New<::LocalSettings>();
  return settings;
}
Ref<LocalUserProfile> ProfileMgr::LocalUserProfile() {
  [[clang::no_destroy]] static const auto profile = New<::LocalUserProfile>();
  return profile;
}

StoredSettingsWithKeyWrapper& ProfileMgr::Prefs() { return *LocalUserProfile()->Prefs; }

void ProfileMgr::Remember(RefBase& profile) { _made.push_back(&profile); }

void ProfileMgr::Reset() {
  Logins++;
  CareerRecordMgr::Reset();
  TutorialMgr::Reset();
  for (RefBase* profile : std::exchange(_made, {})) profile->Clear();
  UserProfile::Inst()->Reset();
}
