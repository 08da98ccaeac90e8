/*
 * Makes each profile when it is first asked for and drops them all at the next login. `_made`
 * holds them by class name, and `_asked` points to the typed references that the template `Get`
 * has filled. `Reset` must empty both, or those references would go on giving out the old player's
 * profiles.
 */
#include "server/player/ProfileMgr.h"

#include "engine/type/Error.h"
#include "engine/type/Type.h"
#include "hangar/tutorials/TutorialMgr.h"
#include "profiles/records/CareerRecordMgr.h"
#include "server/player/LocalSettings.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/UserProfile.h"

int ProfileMgr::Logins = 0;
[[clang::no_destroy]] std::map<std::string, Ref<Object>> ProfileMgr::_made;
std::vector<RefBase*> ProfileMgr::_asked;

const Ref<Object>& ProfileMgr::Get(const Type& type) {
  Ref<Object>& profile = _made[std::string(type.Name)];
  if (!profile.Held()) profile = MakeObject(type);
  return profile;
}

Ref<Object> ProfileMgr::Get(const std::string& name) {
  const Type& type = NeedType(name);
  // Keeps scripts from creating objects of other classes through this method.
  if (!type.Make || !name.ends_with("Profile")) throw ArgumentError("\"" + name + "\" is no profile.");
  return Get(type);
}

Ref<LocalSettings> ProfileMgr::LocalSettings() {
  // Kept outside `_made`, so `Reset` leaves it alone.
  [[clang::no_destroy]] static const auto settings = New<::LocalSettings>();
  return settings;
}
Ref<LocalUserProfile> ProfileMgr::LocalUserProfile() {
  [[clang::no_destroy]] static const auto profile = New<::LocalUserProfile>();
  return profile;
}

StoredSettingsWithKeyWrapper& ProfileMgr::Prefs() { return *LocalUserProfile()->Prefs; }

void ProfileMgr::Reset() {
  Logins++;
  CareerRecordMgr::Reset();
  TutorialMgr::Reset();
  _made.clear();
  for (RefBase* profile : std::exchange(_asked, {})) profile->Clear();
  UserProfile::Inst()->Reset();
}
